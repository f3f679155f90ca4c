/*
 * Helpers without state of their own: they read numbers from texts, fill in translations, cut out
 * marked parts and project scene points to the screen.
 */
#include "game/ui/Util.h"

#include "engine/base/Numbers.h"
#include "engine/device/AndroidBridge.h"
#include "engine/stage/Camera.h"

// --- Texts.

Text Util::AStringToCString(const Ref<AndroidObject>& astring) {
  return astring->Call("toCharArray").As<Text>();
}

// Reads the next run of digits and moves searchIndex behind it: "a12b7" from 0 gives 12 and index
// 3, then 7 and index 5. Signs are passed over, and without digits the result is 0 and the index
// the length.
int Util::transferString2IntFrom(Text str, int& searchIndex) {
  std::string_view text = str.View();
  std::size_t from = text.find_first_of("0123456789", searchIndex);
  std::size_t to = text.find_first_not_of("0123456789", from);
  searchIndex = static_cast<int>(std::min(to, text.size()));
  return from == text.npos ? 0 : ParseInt32(text.substr(from, to - from)).value_or(0);
}

double Util::transferString2DoubleFrom(Text str, int searchIndex) {
  std::string number;
  // A searchIndex beyond the length makes substr throw. From "x1.2.3" comes 1.2, since a second
  // point ends the number.
  for (char c : str.View().substr(searchIndex)) {
    bool belongs =
        std::isdigit(static_cast<unsigned char>(c)) || (c == '.' && number.find('.') == number.npos);
    if (belongs) {
      number += c;
    } else if (!number.empty()) {
      break;
    }
  }
  return ParseDouble(number).value_or(0);
}

Text Util::replaceii(Text source, Text flag, Text repl) {
  return source.Replace(flag, repl);
}

Text Util::getTranslate(Text content, Text args) {
  if (content.IsNone()) return "";
  if (args.IsNone()) return content;
  content = content.Trim();
  int number = 0;
  // "{0} of {1}" with "3 5" becomes "3 of 5"; a space always starts the next argument.
  for (const Text& word : args.Trim().Split(" ")) content = replaceii(content, Str("{", number++, "}"), word);
  return content;
}

int StringUtlis::Count(Text str, char c) {
  std::string_view text = str.View();
  return static_cast<int>(std::count(text.begin(), text.end(), c));
}

// Keeps what lies outside the marks: "a[b]c[d]" with '[' and ']' gives "a" and "c". Empty pieces
// are left out, and an unclosed mark stays in the last piece.
List<Text> StringUtlis::Split(Text str, char start, char end) {
  auto pieces = List<Text>::New();
  std::string_view rest = str.View();
  while (true) {
    std::size_t from = rest.find(start), to = rest.find(end, from == rest.npos ? 0 : from);
    if (from == rest.npos || to == rest.npos) break;
    if (from > 0) pieces.Add(rest.substr(0, from));
    rest.remove_prefix(to + 1);
  }
  if (!rest.empty()) pieces.Add(rest);
  return pieces;
}

// --- Points.

bool Util::WorldToScreenPoint(Vec3 pos, Vec3& screenPos) {
  auto camera = Camera::Main();
  if (!camera) return false;
  screenPos = camera->WorldToScreen(pos);
  if (screenPos.z >= 0) return true;
  float behind = camera->ToCamera(pos).z;
  // A point behind the camera is mirrored to the front before projecting: at depth -3 it moves 6
  // forward. The result is still false, but screenPos is filled.
  screenPos = camera->WorldToScreen(pos - camera->Owner()->Forward() * (2 * behind));
  return false;
}

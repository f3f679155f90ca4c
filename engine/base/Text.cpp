/*
 * Keeps a text as one block, a Chars header with the number of uses and the size, then the bytes
 * and a closing zero. Copies share the block, and the last one to go frees it. Operations that
 * change something build a std::string and make a new block of it, so other holders never notice.
 * Those counting in UTF-16 units decode from the beginning with NextCharacter at each call; the
 * others work on bytes.
 */
#include "engine/base/Text.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>
#include <new>

#include "engine/base/List.h"

namespace {

constexpr char32_t kReplacement = 0xFFFD;

// The character at this place, which then moves behind it. As many bytes as could begin a character, and are
// none, give one replacement character.
char32_t NextCharacter(std::string_view text, std::size_t& at) {
  auto first = static_cast<unsigned char>(text[at++]);
  if (first < 0x80) return first;
  int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : 1;
  // 0x80 to 0xBF only continue a character, 0xC0 and 0xC1 could only begin a longer form of ASCII,
  // and from 0xF5 on all would lie past U+10FFFF. The place has already moved by one, so callers'
  // loops always get on.
  if (first < 0xC2 || first > 0xF4) return kReplacement;
  // Keeps the bits that belong to the character. E2 82 AC: 0xE2 & 0x0F is 2, the next byte makes
  // it 0x82, the last one 0x20AC.
  char32_t character = first & (0x3F >> more);
  for (int i = 0; i < more; ++i) {
    // Past the end 0 stands in, which is below every lower bound, so a character cut off ends as a
    // replacement.
    unsigned next = at < text.size() ? static_cast<unsigned char>(text[at]) : 0;
    // The second byte also rules out longer forms than needed, surrogates and what lies past the last
    // character.
    unsigned low = i || (first != 0xE0 && first != 0xF0) ? 0x80 : first == 0xE0 ? 0xA0 : 0x90;
    unsigned high = i || (first != 0xED && first != 0xF4) ? 0xBF : first == 0xED ? 0x9F : 0x8F;
    // The byte that doesn't fit isn't taken, since it may begin the next character: E2 41 gives a
    // replacement and then "A".
    if (next < low || next > high) return kReplacement;
    character = character << 6 | (next & 0x3F);
    ++at;
  }
  return character;
}

// The reverse of NextCharacter: 0x20AC needs two more bytes, so it becomes 0xE0 | 0x2, 0x80 | 0x02
// and 0x80 | 0x2C. Doesn't look for surrogates; FromUtf16 has replaced them before.
void AppendUtf8(std::string& out, char32_t character) {
  int more = character < 0x80 ? 0 : character < 0x800 ? 1 : character < 0x10000 ? 2 : 3;
  constexpr unsigned starts[] = {0, 0xC0, 0xE0, 0xF0};
  out += static_cast<char>(starts[more] | character >> 6 * more);
  while (more-- > 0) out += static_cast<char>(0x80 | (character >> 6 * more & 0x3F));
}

// None stays none here, where the way through a std::string would make it "".
template <class Change>
Text Changed(const Text& text, Change change) {
  if (text.IsNone()) return nullptr;
  std::string changed = text.String();
  std::transform(changed.begin(), changed.end(), changed.begin(), change);
  return changed;
}

}  // namespace

// An empty view gets a block too, which is what tells "" from none. The closing zero lets CStr
// hand out the block as it is.
Text::Text(std::string_view text) {
  m_chars = static_cast<Chars*>(std::malloc(sizeof(Chars) + text.size() + 1));
  if (!m_chars) throw std::bad_alloc();
  *m_chars = {1, static_cast<std::uint32_t>(text.size())};
  char* data = reinterpret_cast<char*>(m_chars + 1);
  std::copy(text.begin(), text.end(), data);
  data[text.size()] = 0;
}

Text::Text(const char* text) {
  if (text) *this = Text(std::string_view(text));
}

// Leaves m_chars pointing at the block, so nothing may use it afterwards. Assignment doesn't call
// this: it swaps, and the old block goes with the parameter.
void Text::Drop() {
  if (m_chars && --m_chars->uses == 0) std::free(m_chars);
}

int Text::Length16() const {
  int length = 0;
  for (std::size_t at = 0; at < Size();) length += NextCharacter(View(), at) > 0xFFFF ? 2 : 1;
  return length;
}

// Converts the whole text for one unit. A loop over many units should call ToUtf16 once instead.
char16_t Text::At16(int index) const {
  std::u16string units = ToUtf16(View());
  if (index < 0 || index >= static_cast<int>(units.size()))
    ThrowOutside(index, static_cast<int>(units.size()));
  return units[index];
}

Text Text::Sub16(int start) const {
  return Sub16(start, Length16() - start);
}

// A cut between the two units of a pair leaves one alone, which FromUtf16 turns into the
// replacement character.
Text Text::Sub16(int start, int length) const {
  std::u16string units = ToUtf16(View());
  int count = static_cast<int>(units.size());
  if (start < 0 || start > count) ThrowOutside(start, count);
  // Compared by subtraction, as start + length could overflow; start is already known to be within
  // 0 and count.
  if (length < 0 || length > count - start) ThrowOutside(start + length, count);
  return FromUtf16(std::u16string_view(units).substr(start, length));
}

int Text::Find(std::string_view part, int from) const {
  auto at = View().find(part, std::max(from, 0));
  return at == std::string_view::npos ? -1 : static_cast<int>(at);
}

int Text::FindLast(std::string_view part) const {
  auto at = View().rfind(part);
  return at == std::string_view::npos ? -1 : static_cast<int>(at);
}

// The start is clamped because substr throws past the end. "abc" from 2 with length 5 gives "c"; a
// negative length takes the rest.
Text Text::Sub(int start, int length) const {
  auto from = std::min<std::size_t>(std::max(start, 0), Size());
  return View().substr(from, length < 0 ? std::string_view::npos : length);
}

// An empty part would be found again and again at the same place, so it changes nothing. The
// search goes on behind each place in the old text and never sees what was put in: "aaa" with "aa"
// replaced by "a" gives "aa".
Text Text::Replace(std::string_view part, std::string_view with) const {
  int next = part.empty() ? -1 : Find(part);
  if (next < 0) return *this;
  std::string out;
  int at = 0;
  for (; next >= 0; next = Find(part, at)) {
    out.append(View(), at, next - at).append(with);
    at = next + static_cast<int>(part.size());
  }
  return out.append(View(), at);
}

std::string_view Trimmed(std::string_view text) {
  constexpr std::string_view blanks = " \t\r\n";
  auto first = text.find_first_not_of(blanks), last = text.find_last_not_of(blanks);
  return first == std::string_view::npos ? std::string_view() : text.substr(first, last - first + 1);
}

// With nothing to cut it shares the block, and none stays none.
Text Text::Trim() const {
  auto trimmed = Trimmed(View());
  return trimmed.size() == Size() ? *this : Text(trimmed);
}

Text Text::Lower() const {
  return Changed(*this, [](char c) { return c >= 'A' && c <= 'Z' ? static_cast<char>(c + 32) : c; });
}

Text Text::Upper() const {
  return Changed(*this, [](char c) { return c >= 'a' && c <= 'z' ? static_cast<char>(c - 32) : c; });
}

// Tables have many empty cells.
List<Text> Text::Split(std::string_view separator) const {
  static const Text empty("");
  auto pieces = List<Text>::New();
  auto add = [&](std::string_view piece) { pieces.Add(piece.empty() ? empty : Text(piece)); };
  std::string_view rest = View();
  auto next = [&] { return separator.size() == 1 ? rest.find(separator[0]) : rest.find(separator); };
  // An empty separator would never shorten the rest, so it gives the whole text as one piece.
  for (std::size_t at; !separator.empty() && (at = next()) != rest.npos;) {
    add(rest.substr(0, at));
    rest.remove_prefix(at + separator.size());
  }
  // What follows the last separator is added even when empty, so none gives one piece as well.
  add(rest);
  return pieces;
}

List<Text> Text::SplitFilled(std::string_view separator) const {
  auto pieces = Split(separator);
  pieces.RemoveAll([](const Text& piece) { return piece.IsEmpty(); });
  return pieces;
}

std::u16string ToUtf16(std::string_view text) {
  std::u16string units;
  // Enough in every case: no character takes more units than it had bytes.
  units.reserve(text.size());
  for (std::size_t at = 0; at < text.size();) {
    char32_t character = NextCharacter(text, at);
    if (character > 0xFFFF) {
      // 0xD7C0 is 0xD800 less 0x10000 >> 10, which saves a subtraction. U+1F600 gives 0xD7C0 +
      // 0x7D = 0xD83D, then 0xDC00 | 0x200 = 0xDE00.
      units += static_cast<char16_t>(0xD7C0 + (character >> 10));
      character = 0xDC00 | (character & 0x3FF);
    }
    units += static_cast<char16_t>(character);
  }
  return units;
}

Text FromUtf16(std::u16string_view text) {
  std::string out;
  for (std::size_t at = 0; at < text.size(); ++at) {
    char32_t character = text[at];
    if (character >= 0xD800 && character < 0xE000) {
      char16_t next = at + 1 < text.size() ? text[at + 1] : 0;
      bool isPair = character < 0xDC00 && next >= 0xDC00 && next < 0xE000;
      // A unit without its partner is replaced alone, and the next one is then looked at by
      // itself.
      character = isPair ? 0x10000 + ((character & 0x3FF) << 10 | (next & 0x3FF)) : kReplacement;
      at += isPair;
    }
    AppendUtf8(out, character);
  }
  return out;
}

// Gives "" even for two nones, never none.
Text operator+(const Text& a, const Text& b) {
  return Str(a, b);
}

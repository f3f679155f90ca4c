/*
 * Reads the lines of an INI file into typed values by section and writes them all back after each
 * real change. Parse and Save mirror each other through ParseValue and Written, so a new type of
 * value needs a branch in both.
 */
#include "game/config/ConfigUtlis.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/device/Files.h"

namespace {

// The shape of a value tells its type.
ConfigUtlis::Value ParseValue(const Text& text) {
  // Quotes are counted first, so that "true" or "1.5" between quotes stays a text. Without them
  // 1.5 is a float and 15 an int, while 1.2.3 has two points, fails as a whole number and throws.
  auto count = [&](char c) { return std::count(text.View().begin(), text.View().end(), c); };
  if (count('"') == 2) return text.Sub(1, static_cast<int>(text.Size()) - 2);
  // A stray quote gives the empty value, which Get reads as the type's first value and Save leaves
  // out.
  if (count('"') > 0) return {};
  Text word = text.Trim().Lower();
  if (word == "true" || word == "false") return word == "true";
  if (count('.') == 1) {
    if (auto number = ParseFloat(word)) return *number;
  } else if (auto number = ParseInt32(word)) {
    return *number;
  }
  Throw(Str("no value for a setting: ", text).String());
}

Text Written(const ConfigUtlis::Value& value) {
  struct Writer {
    Text operator()(std::monostate) const { return nullptr; }
    Text operator()(const Text& text) const { return Str("\"", text, "\""); }
    Text operator()(bool flag) const { return Str(flag); }
    Text operator()(int number) const { return Str(number); }
    Text operator()(float number) const { return Str(number); }
  };
  return std::visit(Writer(), value);
}

}  // namespace

ConfigUtlis::ConfigUtlis(Text path) : m_path(path) {
  if (Files::Exists(path)) Parse(Files::ReadLines(path));
}

void ConfigUtlis::Parse(const List<Text>& lines) {
  // Keys above the first header belong here.
  Text section = "Default";
  for (Text raw : lines) {
    Text line = raw.Trim();
    if (line.IsEmpty() || line.StartsWith("#")) continue;
    // A bracket anywhere in the line makes it a header.
    if (line.Contains("[") || line.Contains("]")) {
      section = line.Replace("[", "").Replace("]", "");
      continue;
    }
    List<Text> parts = line.Split("=");
    if (parts.Count() != 2) continue;
    m_content.At(section).Set(parts[0].Trim(), ParseValue(parts[1]));
  }
}

void ConfigUtlis::Set(Text section, Text key, Value value) {
  const Text* text = std::get_if<Text>(&value);
  // Checked before At, so that a null text doesn't leave an empty section behind.
  if (text && text->IsNone()) return;
  auto keys = m_content.At(section);
  if (keys.Contains(key) && keys[key] == value) return;
  keys.Set(key, value);
  Save();
}

void ConfigUtlis::Delete(Text section, Text key) {
  auto keys = m_content.Find(section);
  if (!keys || !keys.Remove(key)) return;
  // Otherwise Save would write a bare header.
  if (keys.Count() == 0) m_content.Remove(section);
  Save();
}

void ConfigUtlis::Save() const {
  if (m_path.IsNone()) return;
  std::string out;
  for (auto [section, keys] : m_content) {
    out += Str("[", section, "]\n").View();
    for (auto [key, value] : keys) {
      Text written = Written(value);
      if (!written.IsNone()) out += Str(key, "=", written, "\n").View();
    }
    out += "\n";
  }
  Files::Write(m_path, out);
}

/*
 * Reads the member list of an enumeration, as the ENUM macros turn it into text, into pairs of
 * name and number, and searches these pairs both ways. Numbering follows the language: one more
 * than the member before, unless a value is written. ParseMember tries names before digits.
 */
#include "engine/base/Enum.h"

#include <strings.h>

#include <charconv>
#include <cstdlib>

#include "engine/base/Error.h"

EnumTable::~EnumTable() = default;

// Members are written as names with, for some, " = number".
EnumTable::EnumTable(const char* members) {
  std::string_view rest = members;
  std::int64_t next = 0;
  while (!Trimmed(rest).empty()) {
    auto comma = rest.find(',');
    std::string_view member = Trimmed(rest.substr(0, comma));
    rest = comma == std::string_view::npos ? std::string_view() : rest.substr(comma + 1);
    auto equals = member.find('=');
    std::string_view name = Trimmed(member.substr(0, equals));
    if (equals != std::string_view::npos) {
      std::string value(Trimmed(member.substr(equals + 1)));
      char* end = nullptr;
      // Base 0 also takes hexadecimal, so "0x10" gives 16. Text left over at `end` means that the
      // value is no plain number.
      next = std::strtoll(value.c_str(), &end, 0);
      if (*end) {  // the name of an earlier member
        auto known = ValueOf(value, false);
        if (!known) Throw("an enumeration's member has no plain value: " + std::string(member));
        next = *known;
      }
    }
    // After "A = 2", a bare "B" gets 3.
    m_members.emplace_back(Text(name), next++);
  }
}

const Text* EnumTable::NameOf(std::int64_t value) const {
  for (auto& [name, number] : m_members) {
    if (number == value) return &name;
  }
  return nullptr;
}

std::optional<std::int64_t> EnumTable::ValueOf(std::string_view name, bool ignoreCase) const {
  for (auto& [member, number] : m_members) {
    // strncasecmp compares no further than name.size(), so without the size check "Ang" would
    // match "Angry".
    bool same = ignoreCase
                    ? member.Size() == name.size() && !strncasecmp(member.CStr(), name.data(), name.size())
                    : member.View() == name;
    if (same) return number;
  }
  return std::nullopt;
}

std::optional<std::int64_t> ParseMember(const EnumTable& table, std::string_view text, bool ignoreCase) {
  text = Trimmed(text);
  if (auto value = table.ValueOf(text, ignoreCase)) return value;
  std::int64_t number = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  // from_chars stops at the first character that doesn't fit, so "12x" is caught by `end`. The
  // number needn't belong to a member.
  if (text.empty() || error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return number;
}

// Enumerations that know their members' names, since names are data: sprite names, text keys, command words.
//
//   ENUM(EMood, std::int32_t, Calm = 0, Angry = 2)
//   NameOf(EMood::Angry)            "Angry"; digits for a value that is no member
//   ParseEnum<EMood>("Angry")       also from digits; nothing for anything else
//
// OPEN_ENUM is for members that carry their enumeration's name already: one writes EShop_Common, and compares
// it with the plain numbers that records hold.
#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Text.h"

class EnumTable {
 public:
  explicit EnumTable(const char* members);  // as written in ENUM
  ~EnumTable();

  const Text* NameOf(std::int64_t value) const;  // the first of that value, or null
  std::optional<std::int64_t> ValueOf(std::string_view name, bool ignoreCase) const;
  const std::vector<std::pair<Text, std::int64_t>>& Members() const { return m_members; }

 private:
  std::vector<std::pair<Text, std::int64_t>> m_members;
};

#define ENUM(Name, Type, ...)             \
  enum class Name : Type { __VA_ARGS__ }; \
  ENUM_TABLE(Name, __VA_ARGS__)

#define OPEN_ENUM(Name, Type, ...)  \
  enum Name : Type { __VA_ARGS__ }; \
  ENUM_TABLE(Name, __VA_ARGS__)

#define ENUM_TABLE(Name, ...)                   \
  inline const EnumTable& TableOf(Name) {       \
    static const EnumTable table(#__VA_ARGS__); \
    return table;                               \
  }

template <class E>
concept NamedEnum = requires(E value) {
  TableOf(value);
};

template <class E>
requires std::is_enum_v<E>
constexpr auto ToInt(E value) {
  return static_cast<std::underlying_type_t<E>>(value);
}

template <NamedEnum E>
Text NameOf(E value) {
  const Text* name = TableOf(value).NameOf(static_cast<std::int64_t>(value));
  return name ? *name : Str(ToInt(value));
}

std::optional<std::int64_t> ParseMember(const EnumTable& table, std::string_view text, bool ignoreCase);

template <NamedEnum E>
std::optional<E> ParseEnum(std::string_view text, bool ignoreCase = false) {
  auto value = ParseMember(TableOf(E()), text, ignoreCase);
  if (!value || !std::in_range<std::underlying_type_t<E>>(*value)) return std::nullopt;
  return static_cast<E>(*value);
}

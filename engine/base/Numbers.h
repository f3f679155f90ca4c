// Numbers from text, in the forms that labels show, rounded, and by chance. No locale has a say in any of it.
//
//   ParseInt32(" 12\r")          12; nothing for "", "1abc", "3/5" or what doesn't fit
//   ToText(1234567, "N0")        "1,234,567"
//   RandomInt(0, list.Count())   an index
#pragma once

#include <cmath>
#include <cstdint>
#include <memory>
#include <optional>
#include <string_view>
#include <type_traits>

#include "engine/base/Text.h"

// The whole text must be a number; blanks, tabs and line breaks around it don't matter.
std::optional<std::int32_t> ParseInt32(std::string_view text);
std::optional<std::int64_t> ParseInt64(std::string_view text);
std::optional<std::uint16_t> ParseUInt16(std::string_view text);
std::optional<float> ParseFloat(std::string_view text);  // also "1.5E-3"
std::optional<double> ParseDouble(std::string_view text);

// A number of any type, for those who take them all.
struct Number {
  template <class T>
  requires(std::is_arithmetic_v<T> && !std::is_same_v<T, bool>) Number(T value) : isNegative(value < 0) {
    if constexpr (std::is_floating_point_v<T>) {
      real = value;
      significant = std::is_same_v<T, float> ? 7 : 15;
    } else {
      whole = isNegative ? 0 - static_cast<std::uint64_t>(value) : static_cast<std::uint64_t>(value);
    }
  }

  bool isNegative;
  std::uint64_t whole = 0;  // without its sign
  double real = 0;
  int significant = 0;  // digits of a real number that count
};

// "D2": at least two digits; "F1": one decimal; "N0": thousands parted by commas; or a picture such as "00",
// "0.00", "##,###" or "0%", where # shows nothing for a missing digit. Halves are rounded away from zero, as
// they stand in the default text form: 10.25 with one decimal gives 10.3. "" is the default text form itself,
// and another format throws.
Text ToText(const Number& number, std::string_view format);

// Halves to the even neighbour.
inline double RoundHalfEven(double x) {
  return std::nearbyint(x);
}

// Ranges of whole numbers end before `high`, the others include it. An empty range gives `low`.
class Random {
 public:
  Random();  // seeded by the shared generator
  explicit Random(std::uint32_t seed);
  Random(const Random& other);  // which gives the same from here on
  Random(Random&& other) noexcept;
  ~Random();
  Random& operator=(const Random& other);
  Random& operator=(Random&& other) noexcept;

  std::int32_t Int(std::int32_t low, std::int32_t high) { return high > low ? IntIncl(low, high - 1) : low; }
  std::int32_t IntIncl(std::int32_t low, std::int32_t high);
  float Float(float low, float high);

 private:
  struct Bits;
  std::unique_ptr<Bits> m_bits;
};

// The shared generator: seeded by chance, unless a seed makes what follows repeatable.
Random& SharedRandom();
void SeedRandom(std::uint32_t seed);

inline std::int32_t RandomInt(std::int32_t low, std::int32_t high) {
  return SharedRandom().Int(low, high);
}
inline std::int32_t RandomIntIncl(std::int32_t low, std::int32_t high) {
  return SharedRandom().IntIncl(low, high);
}
inline float RandomFloat(float low, float high) {
  return SharedRandom().Float(low, high);
}

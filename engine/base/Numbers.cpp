#include "engine/base/Numbers.h"

#include <algorithm>
#include <charconv>
#include <random>
#include <string>

#include "engine/base/Error.h"

namespace {

// A number's decimal digits, as texts show them: 0.DIGITS times ten to the power of `point`.
class Decimal {
 public:
  explicit Decimal(const Number& number);
  void Round(int digits);  // to so many digits, halves away from zero
  void RoundAfterPoint(int decimals) { Round(m_point + decimals); }
  void TimesHundred() { m_point += m_digits.empty() ? 0 : 2; }

  // Missing digits are filled up with zeros, in front and behind.
  std::string Plain(int fewestWhole, int fewestDecimals, bool isGrouped) const;
  std::string WithExponent() const;
  bool IsLongerThan(int wholeDigits) const { return m_point > wholeDigits; }

 private:
  bool m_isNegative;
  std::string m_digits;  // no zeros in front or behind
  int m_point = 0;
};

Decimal::Decimal(const Number& number) : m_isNegative(number.isNegative) {
  char text[64];
  if (!number.significant) {
    m_digits.assign(text, std::to_chars(text, text + sizeof text, number.whole).ptr);
    m_point = static_cast<int>(m_digits.size());
    Round(m_point);
    return;
  }
  // More digits than are kept, so that halves are seen for what they are.
  auto end =
      std::to_chars(text, text + sizeof text, std::abs(number.real), std::chars_format::scientific, 30);
  std::string_view all(text, end.ptr - text);
  auto e = all.find('e');
  m_digits = all[0] + std::string(all.substr(2, e - 2));
  std::from_chars(text + e + (text[e + 1] == '+' ? 2 : 1), end.ptr, m_point);
  ++m_point;
  Round(number.significant);
}

void Decimal::Round(int digits) {
  int kept = std::clamp(digits, 0, static_cast<int>(m_digits.size()));
  bool up = digits >= 0 && kept < static_cast<int>(m_digits.size()) && m_digits[kept] >= '5';
  m_digits.resize(kept);
  while (up && !m_digits.empty() && m_digits.back() == '9') m_digits.pop_back();
  if (up && m_digits.empty()) {
    m_digits = "1";
    ++m_point;
  } else if (up) {
    ++m_digits.back();
  }
  m_digits.resize(m_digits.find_last_not_of('0') + 1);
  if (m_digits.empty()) {
    m_isNegative = false;
    m_point = 0;
  }
}

std::string Decimal::Plain(int fewestWhole, int fewestDecimals, bool isGrouped) const {
  int count = static_cast<int>(m_digits.size());
  auto digit = [&](int place) { return place < 0 || place >= count ? '0' : m_digits[place]; };
  std::string out = m_isNegative ? "-" : "";
  for (int left = std::max(m_point, fewestWhole); left > 0; --left) {
    out += digit(m_point - left);
    if (isGrouped && left > 1 && left % 3 == 1) out += ',';
  }
  int decimals = std::max(count - m_point, fewestDecimals);
  if (decimals > 0) out += '.';
  for (int i = 0; i < decimals; ++i) out += digit(m_point + i);
  return out;
}

std::string Decimal::WithExponent() const {
  std::string power = std::to_string(m_point - 1);
  return (m_isNegative ? "-" : "") + m_digits.substr(0, 1) + (m_digits.size() > 1 ? "." : "") +
         m_digits.substr(1) + "E+" + (power.size() < 2 ? "0" : "") + power;
}

// How many digits a format asks for, and in which dress. Up to `most` decimals are kept.
struct Picture {
  int whole = 0, decimals = 0, most = decimals;
  bool isGrouped = false, isPercent = false;
};

Picture ReadPicture(std::string_view format) {
  Picture picture;
  auto number = ParseUInt16(format.substr(std::min<std::size_t>(1, format.size())));
  char kind = number ? Text(format).Upper().CStr()[0] : '#';
  if (kind == 'D') return {*number, 0, 0};
  if (kind == 'F' || kind == 'N') return {1, *number, *number, kind == 'N'};
  bool isBehindPoint = false;
  for (char c : format) {
    if (isBehindPoint && (c == '0' || c == '#')) {
      ++picture.most;
      if (c == '0') picture.decimals = picture.most;
    } else if (c == '0') {
      ++picture.whole;
    } else if (c == '.') {
      isBehindPoint = true;
    } else if (c == ',') {
      picture.isGrouped = true;
    } else if (c == '%') {
      picture.isPercent = true;
    } else if (c != '#') {
      Throw("unknown number format " + std::string(format));
    }
  }
  return picture;
}

template <class T>
std::optional<T> Parse(std::string_view text) {
  text = Trimmed(text);
  bool isSigned = text.starts_with('+') || text.starts_with('-');
  if (text.find_first_of("0123456789.", isSigned) != isSigned) return std::nullopt;
  text.remove_prefix(text.starts_with('+'));
  T number;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  return number;
}

}  // namespace

std::optional<std::int32_t> ParseInt32(std::string_view text) {
  return Parse<std::int32_t>(text);
}
std::optional<std::int64_t> ParseInt64(std::string_view text) {
  return Parse<std::int64_t>(text);
}
std::optional<std::uint16_t> ParseUInt16(std::string_view text) {
  return Parse<std::uint16_t>(text);
}
std::optional<float> ParseFloat(std::string_view text) {
  return Parse<float>(text);
}
std::optional<double> ParseDouble(std::string_view text) {
  return Parse<double>(text);
}

Text ToText(const Number& number, std::string_view format) {
  if (std::isnan(number.real)) return "NaN";
  if (std::isinf(number.real)) return number.isNegative ? "-Infinity" : "Infinity";
  Decimal decimal(number);
  if (format.empty()) {
    bool isLong = number.significant && decimal.IsLongerThan(number.significant);
    return isLong ? decimal.WithExponent() : decimal.Plain(1, 0, false);
  }
  Picture picture = ReadPicture(format);
  if (picture.isPercent) decimal.TimesHundred();
  decimal.RoundAfterPoint(picture.most);
  return decimal.Plain(picture.whole, picture.decimals, picture.isGrouped) + (picture.isPercent ? "%" : "");
}

void AppendNumber(std::string& out, bool value) {
  out += value ? "True" : "False";
}
void AppendNumber(std::string& out, std::int64_t value) {
  out += std::to_string(value);
}
void AppendNumber(std::string& out, std::uint64_t value) {
  out += std::to_string(value);
}
void AppendNumber(std::string& out, float value) {
  out += ToText(value, "").View();
}
void AppendNumber(std::string& out, double value) {
  out += ToText(value, "").View();
}

Random& SharedRandom() {
  static Random random(std::random_device{}());
  return random;
}

void SeedRandom(std::uint32_t seed) {
  SharedRandom() = Random(seed);
}

struct Random::Bits {
  std::mt19937 next;
};

Random::Random(std::uint32_t seed) : m_bits(new Bits{std::mt19937(seed)}) {}
Random::Random() : Random(static_cast<std::uint32_t>(SharedRandom().m_bits->next())) {}
Random::Random(const Random& other) : m_bits(new Bits(*other.m_bits)) {}
Random::Random(Random&& other) noexcept = default;
Random::~Random() = default;
Random& Random::operator=(const Random& other) {
  *m_bits = *other.m_bits;
  return *this;
}
Random& Random::operator=(Random&& other) noexcept = default;

std::int32_t Random::IntIncl(std::int32_t low, std::int32_t high) {
  if (high <= low) return low;
  std::uint64_t count = static_cast<std::int64_t>(high) - low + 1;
  return static_cast<std::int32_t>(low + static_cast<std::int64_t>(m_bits->next() * count >> 32));
}

float Random::Float(float low, float high) {
  if (!(high > low)) return low;
  double share = m_bits->next() / 4294967295.0;
  return static_cast<float>(low + (static_cast<double>(high) - low) * share);
}

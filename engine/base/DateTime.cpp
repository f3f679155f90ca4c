/*
 * Turns dates and times into microseconds since the start of year 1 and back, with std::chrono for
 * the calendar. Parts come in through SinceYear1, which refuses dates that don't exist, while
 * operator+ clamps sums to the years 1 to 9999. Parse answers text it can't read with an empty
 * DateTime instead of throwing.
 */
#include "engine/base/DateTime.h"

#include <algorithm>
#include <array>
#include <charconv>
#include <chrono>
#include <cmath>
#include <optional>

#include "engine/base/Error.h"
#include "engine/base/Format.h"

namespace {

using Date = std::chrono::year_month_day;
constexpr std::chrono::sys_days kFirstDay = std::chrono::year(1) / 1 / 1;
constexpr std::chrono::sys_days kLastDay = std::chrono::year(9999) / 12 / 31;
// The last day counts in full, so this is the first moment of year 10000.
constexpr double kMostSeconds = (kLastDay - kFirstDay).count() * 86400.0 + 86400;

Date DateAfter(TimeSpan sinceYear1) {
  return kFirstDay + std::chrono::days(sinceYear1.Days());
}

using Parts = std::array<int, 6>;  // year to second

// None for a date that doesn't exist.
std::optional<TimeSpan> SinceYear1(const Parts& parts) {
  auto [year, month, day, hour, minute, second] = parts;
  auto isWithin = [](int part, int low, int high) { return part >= low && part <= high; };
  // The day is tested last, since DaysInMonth needs a valid year and month.
  if (!isWithin(year, 1, 9999) || !isWithin(month, 1, 12) || !isWithin(hour, 0, 23) ||
      !isWithin(minute, 0, 59) || !isWithin(second, 0, 59) ||
      !isWithin(day, 1, DateTime::DaysInMonth(year, month))) {
    return std::nullopt;
  }
  std::chrono::sys_days midnight = std::chrono::year(year) / month / day;
  // Whole seconds up to about 3.2e11 are exact in a double.
  return TimeSpan::FromSeconds((midnight - kFirstDay).count() * 86400.0 + hour * 3600 + minute * 60 + second);
}

}  // namespace

TimeSpan TimeSpan::FromSeconds(double seconds) {
  // A NaN would pass through clamp, and llround has no defined result for it. Infinities are
  // clamped.
  if (std::isnan(seconds)) return {};
  return TimeSpan(std::llround(std::clamp(seconds, -kMostSeconds, kMostSeconds) * kSecond));
}

Text TimeSpan::ToText() const {
  // Less than a whole second below zero shows as 00:00:00, without a minus.
  Text sign = m_microseconds <= -kSecond ? "-" : "";
  // 90061 seconds become 1.01:01:01; without whole days the first part is left out.
  Text days = Days() ? Str(std::abs(Days()), ".") : "";
  return Format("{0}{1}{2:D2}:{3:D2}:{4:D2}", sign, days, std::abs(Hours()), std::abs(Minutes()),
                std::abs(Seconds()));
}

DateTime::DateTime(int year, int month, int day, int hour, int minute, int second) {
  auto since = SinceYear1({year, month, day, hour, minute, second});
  if (!since) Throw("there is no such date or time");
  m_sinceYear1 = *since;
}

DateTime DateTime::Latest() {
  return DateTime().AddSeconds(kMostSeconds);
}

DateTime DateTime::FromUnix(double seconds) {
  return DateTime(1970, 1, 1).AddSeconds(seconds);
}

DateTime DateTime::Parse(std::string_view text) {
  // The characters allowed before each part; the first has none before it.
  constexpr std::string_view between[] = {"", "-/", "-/", " T", ":", ":"};
  Parts parts{};
  std::size_t count = 0;
  for (text = Trimmed(text); !text.empty() && count < parts.size(); ++count) {
    if (count && between[count].find(text[0]) == std::string_view::npos) return {};
    text.remove_prefix(count ? 1 : 0);
    // Unsigned, so that from_chars refuses a minus: 2024--5 fails. A separator without digits
    // behind it fails too.
    std::uint16_t part = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), part);
    if (error != std::errc()) return {};
    parts[count] = part;
    text.remove_prefix(end - text.data());
  }
  // A date alone, or with at least hour and minute; seconds left out are 0. An hour alone, or text
  // left over such as a fraction of a second, makes the whole text unreadable.
  bool isWhole = text.empty() && (count == 3 || count >= 5);
  return DateTime() + (isWhole ? SinceYear1(parts) : std::nullopt).value_or(TimeSpan());
}

int DateTime::Year() const {
  return static_cast<int>(DateAfter(m_sinceYear1).year());
}
int DateTime::Month() const {
  return static_cast<int>(static_cast<unsigned>(DateAfter(m_sinceYear1).month()));
}
int DateTime::Day() const {
  return static_cast<int>(static_cast<unsigned>(DateAfter(m_sinceYear1).day()));
}

int DateTime::DayOfWeek() const {
  // Sunday is 0. 1 January 1970 is day 719162, and 719163 % 7 is 4, a Thursday.
  return (m_sinceYear1.Days() + 1) % 7;  // the first day was a Monday
}

Text DateTime::DayName() const {
  constexpr const char* names[] = {"Sunday",   "Monday", "Tuesday", "Wednesday",
                                   "Thursday", "Friday", "Saturday"};
  return names[DayOfWeek()];
}

int DateTime::DaysInMonth(int year, int month) {
  // Knows leap years: February has 29 days in 2024 and 28 in 1900.
  auto last = std::chrono::year(year) / month / std::chrono::last;
  return static_cast<int>(static_cast<unsigned>(last.day()));
}

DateTime DateTime::Date() const {
  return *this - TimeOfDay();
}

TimeSpan DateTime::TimeOfDay() const {
  // Never negative, as operator+ keeps the time since year 1 at 0 or more.
  return TimeSpan(m_sinceYear1.m_microseconds % TimeSpan::kDay);
}

Text DateTime::ToText(std::string_view pattern) const {
  // The hour hh runs from 12 over 1 to 11: 0 gives 11 % 12 + 1 = 12, and 13 gives 24 % 12 + 1 = 1.
  const std::pair<std::string_view, int> parts[] = {
      {"yyyy", Year()}, {"MM", Month()},  {"dd", Day()}, {"HH", Hour()}, {"hh", (Hour() + 11) % 12 + 1},
      {"mm", Minute()}, {"ss", Second()},
  };
  std::string out;
  while (!pattern.empty()) {
    auto part = std::find_if(std::begin(parts), std::end(parts),
                             [&](auto& part) { return pattern.starts_with(part.first); });
    // What is no known part is copied as it stands, a single M too. Case matters: MM is the month,
    // mm the minute.
    if (part == std::end(parts)) {
      out += pattern[0];
      pattern.remove_prefix(1);
    } else {
      std::string digits = std::to_string(part->second);
      // Year 33 becomes 0033. The difference can't be negative, since years end at 9999 and the
      // other parts have at most two digits.
      out.append(part->first.size() - digits.size(), '0').append(digits);
      pattern.remove_prefix(part->first.size());
    }
  }
  return out;
}

DateTime DateTime::operator+(TimeSpan span) const {
  // One microsecond before year 10000, so that Year and ToText keep to four digits.
  constexpr auto last = static_cast<std::int64_t>(kMostSeconds) * TimeSpan::kSecond - 1;
  DateTime sum;
  sum.m_sinceYear1 = TimeSpan(std::clamp<std::int64_t>((m_sinceYear1 + span).m_microseconds, 0, last));
  return sum;
}

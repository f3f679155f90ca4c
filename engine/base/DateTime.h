// DateTime: a wall clock's date and time, in no time zone, from the year 1 to the year 9999. The earliest
// one, which a new DateTime is, stands for "not set". Sums beyond either end stop there.
//
//   DateTime opened = DateTime::Parse("2026-3-1 08:30");
//   TimeSpan left = opened.AddSeconds(3600) - now;
//   opened.ToText("MM-dd HH:mm")
#pragma once

#include <compare>
#include <cstdint>

#include "engine/base/Text.h"

// A length of time, possibly below zero; then its parts are too.
class TimeSpan {
 public:
  TimeSpan() = default;
  static TimeSpan FromSeconds(double seconds);

  int Days() const { return static_cast<int>(m_microseconds / kDay); }
  int Hours() const { return static_cast<int>(m_microseconds / kHour % 24); }  // of the last day, and so on
  int Minutes() const { return static_cast<int>(m_microseconds / kMinute % 60); }
  int Seconds() const { return static_cast<int>(m_microseconds / kSecond % 60); }
  double TotalHours() const { return static_cast<double>(m_microseconds) / kHour; }
  double TotalSeconds() const { return static_cast<double>(m_microseconds) / kSecond; }

  Text ToText() const;  // "01:02:03", "-3.01:02:03" with days

  friend TimeSpan operator+(TimeSpan a, TimeSpan b) { return TimeSpan(a.m_microseconds + b.m_microseconds); }
  friend TimeSpan operator-(TimeSpan a, TimeSpan b) { return TimeSpan(a.m_microseconds - b.m_microseconds); }
  friend auto operator<=>(TimeSpan, TimeSpan) = default;

 private:
  friend class DateTime;
  static constexpr std::int64_t kSecond = 1'000'000, kMinute = 60 * kSecond, kHour = 60 * kMinute,
                                kDay = 24 * kHour;
  explicit TimeSpan(std::int64_t microseconds) : m_microseconds(microseconds) {}

  std::int64_t m_microseconds = 0;
};

class DateTime {
 public:
  DateTime() = default;
  // Throws for a date that doesn't exist.
  DateTime(int year, int month, int day, int hour = 0, int minute = 0, int second = 0);
  static DateTime Latest();
  static DateTime FromUnix(double seconds);  // so many after the start of 1970
  // Year, month and day with "-" or "/" between them, then hours, minutes and perhaps seconds, or none of
  // them. Any other text gives the earliest date.
  static DateTime Parse(std::string_view text);

  int Year() const;
  int Month() const;  // from 1
  int Day() const;    // from 1
  int Hour() const { return TimeOfDay().Hours(); }
  int Minute() const { return TimeOfDay().Minutes(); }
  int Second() const { return TimeOfDay().Seconds(); }
  int DayOfWeek() const;  // 0 is Sunday
  Text DayName() const;   // "Sunday"
  static int DaysInMonth(int year, int month);

  DateTime Date() const;  // its midnight
  TimeSpan TimeOfDay() const;
  DateTime AddSeconds(double seconds) const { return *this + TimeSpan::FromSeconds(seconds); }

  // yyyy MM dd HH mm ss stand for its parts, hh for the hour on a 12-hour clock, and the rest for itself.
  Text ToText(std::string_view pattern = "yyyy-MM-dd HH:mm:ss") const;

  DateTime operator+(TimeSpan span) const;
  DateTime operator-(TimeSpan span) const { return *this + (TimeSpan() - span); }
  friend TimeSpan operator-(DateTime a, DateTime b) { return a.m_sinceYear1 - b.m_sinceYear1; }
  friend auto operator<=>(DateTime, DateTime) = default;

 private:
  TimeSpan m_sinceYear1;
};

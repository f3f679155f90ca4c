/*
 * Tries dates and time spans where calendars and fractions are delicate: leap days, both ends of
 * the range, patterns and unreadable text. A DateTime without arguments is 0001-01-01 and means
 * that no date is set. Parse gives it for text it can't read, and sums stop there instead of going
 * below. The constructor, in contrast, throws for parts that don't exist.
 */
#include "engine/base/DateTime.h"

#include <gtest/gtest.h>

#include <limits>

#include "engine/base/Error.h"

namespace {

TEST(DateTime, KnowsItsParts) {
  DateTime leap(2024, 2, 29, 23, 59, 58);
  EXPECT_EQ(leap.ToText(), "2024-02-29 23:59:58");
  EXPECT_EQ(leap.DayName(), "Thursday");
  EXPECT_EQ(leap.AddSeconds(2), DateTime(2024, 3, 1));
  EXPECT_EQ(leap.Date(), DateTime(2024, 2, 29));
  EXPECT_EQ(leap.TimeOfDay().ToText(), "23:59:58");
  EXPECT_EQ(DateTime(2026, 3, 1).DayOfWeek(), 0);
  EXPECT_EQ(DateTime::DaysInMonth(1900, 2), 28);
  EXPECT_EQ(DateTime::DaysInMonth(2000, 2), 29);
  EXPECT_THROW(DateTime(2023, 2, 29), Error);
  EXPECT_THROW(DateTime(2023, 1, 1, 24), Error);
}

TEST(DateTime, CountsSecondsWithFractions) {
  EXPECT_EQ(DateTime::FromUnix(951782400), DateTime(2000, 2, 29));
  DateTime exact = DateTime::FromUnix(1700000000.25);
  EXPECT_EQ((exact - DateTime(1970, 1, 1)).TotalSeconds(), 1700000000.25);
  EXPECT_EQ(exact.AddSeconds(-0.25), DateTime(2023, 11, 14, 22, 13, 20));
}

TEST(DateTime, StopsAtItsEnds) {
  DateTime notSet;
  EXPECT_EQ(notSet, DateTime(1, 1, 1));
  EXPECT_EQ(notSet.AddSeconds(-5), notSet);
  EXPECT_EQ(notSet - TimeSpan::FromSeconds(1e30), notSet);
  EXPECT_EQ(DateTime(2000, 1, 1).AddSeconds(1e30), DateTime::Latest());
  EXPECT_EQ(DateTime::Latest().ToText(), "9999-12-31 23:59:59");
  // NaN is neither below nor above a limit, so limits alone don't catch it; it has to add nothing.
  EXPECT_EQ(DateTime(2000, 1, 1).AddSeconds(std::numeric_limits<double>::quiet_NaN()), DateTime(2000, 1, 1));
  EXPECT_LT(notSet, DateTime(1970, 1, 1));
}

TEST(DateTime, IsWrittenByPatterns) {
  DateTime time(2026, 3, 1, 15, 4, 5);
  const std::pair<const char*, const char*> cases[] = {
      {"yyyy/MM/dd HH:mm", "2026/03/01 15:04"},
      {"yyyyMMddHHmmss", "20260301150405"},
      {"MM-dd", "03-01"},
      {"yyyy年MM月dd日hh时mm分ss秒", "2026年03月01日03时04分05秒"},
  };
  for (auto& [pattern, text] : cases) EXPECT_EQ(time.ToText(pattern), text);
  // hh counts to twelve: 15 is written 03 above, and midnight is 12.
  EXPECT_EQ(DateTime().ToText("yyyy hh"), "0001 12");
}

TEST(DateTime, IsReadBackOrNotSet) {
  EXPECT_EQ(DateTime::Parse("1970-1-1"), DateTime(1970, 1, 1));
  EXPECT_EQ(DateTime::Parse(" 2019/10/2 5:07\r"), DateTime(2019, 10, 2, 5, 7));
  EXPECT_EQ(DateTime::Parse("2019-10-02 05:07:09"), DateTime(2019, 10, 2, 5, 7, 9));
  for (auto bad : {"", "2019", "2019-10", "2019-10-02 05", "2019-02-30", "2019-10-02 24:00:00", "2019-10--2",
                   "2019-10-02 05:07:09.5", "2019-10-02x", "99999-1-1", "0-1-1", "today"}) {
    EXPECT_EQ(DateTime::Parse(bad), DateTime()) << bad;
  }
}

TEST(TimeSpan, HasPartsAndTotals) {
  TimeSpan span = TimeSpan::FromSeconds(90061.5);
  // 90061.5 is 86400 + 3600 + 60 + 1.5. The text drops the half second, the totals keep it.
  EXPECT_EQ(span.ToText(), "1.01:01:01");
  EXPECT_EQ(span.TotalHours(), 90061.5 / 3600);
  EXPECT_EQ((TimeSpan() - span).ToText(), "-1.01:01:01");
  // The parts of a negative span are negative too.
  EXPECT_EQ((TimeSpan() - span).Minutes(), -1);
  EXPECT_EQ(TimeSpan::FromSeconds(86399).ToText(), "23:59:59");
  // Cut towards zero, so no minus sign is left either.
  EXPECT_EQ(TimeSpan::FromSeconds(-0.5).ToText(), "00:00:00");
}

}  // namespace

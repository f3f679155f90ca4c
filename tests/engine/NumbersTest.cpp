/*
 * Checks how numbers become text, how text becomes numbers, and how random numbers are drawn.
 * ToText gives a number its default form or follows a pattern, and Format uses the same patterns
 * within a longer text. The two directions fail differently: a pattern that cannot be followed
 * throws an Error, while text that is no number just yields no value. Most tests are tables of
 * input and expected result, so a new case is one more row.
 */
#include "engine/base/Numbers.h"

#include <gtest/gtest.h>

#include <limits>
#include <set>
#include <tuple>

#include "engine/base/Error.h"
#include "engine/base/Format.h"

namespace {

TEST(Numbers, HaveOneDefaultTextForm) {
  // A float shows at most 7 digits and a double 15, which hides the noise of 0.1 + 0.2. Whole
  // parts with more digits than that get an exponent of at least two digits: 9999999 stays as it
  // is, 1E+07 does not. Zero loses its sign.
  const std::pair<Text, const char*> cases[] = {
      {ToText(0.1f), "0.1"},
      {ToText(15.0f), "15"},
      {ToText(1 / 3.f), "0.3333333"},
      {ToText(9999999.f), "9999999"},
      {ToText(10000000.f), "1E+07"},
      {ToText(-12345678.f), "-1.234568E+07"},
      {ToText(1048576.5f), "1048577"},  // a half, away from zero
      {ToText(0.00001f), "0.00001"},
      {ToText(0.1 + 0.2), "0.3"},
      {ToText(2 / 3.0), "0.666666666666667"},
      {ToText(999999999999999.0), "999999999999999"},
      {ToText(1e15), "1E+15"},
      {ToText(-1.5e300), "-1.5E+300"},
      {ToText(-0.0), "0"},
      {ToText(1 / std::numeric_limits<double>::infinity()), "0"},
      {ToText(-std::numeric_limits<float>::infinity()), "-Infinity"},
      {ToText(std::numeric_limits<double>::quiet_NaN()), "NaN"},
  };
  for (auto& [text, expected] : cases) EXPECT_EQ(text, expected);
}

TEST(Numbers, AreShownInFormats) {
  // D and 0 pad the digits without counting the sign, # leaves out what is zero, and % multiplies
  // by 100 first, so 0.125 is 12.5 and shows as 13%. Halves go away from zero, judged by the
  // decimal text and not by the stored bits. A result that rounds to zero has no minus. The
  // smallest 64-bit number is there because its positive counterpart does not fit the type.
  const std::tuple<Number, const char*, const char*> cases[] = {
      {5, "D2", "05"},
      {-5, "D2", "-05"},
      {1234, "D2", "1234"},
      {2026, "00", "2026"},
      {0, "00", "00"},
      {10.25, "F1", "10.3"},
      {10.25f, "F1", "10.3"},
      {2.675, "F2", "2.68"},  // as it reads, though a hair less is stored
      {-10.25, "0.0", "-10.3"},
      {8.25, "0.#", "8.3"},
      {8, "0.#", "8"},
      {8, "0.0#", "8.0"},
      {0.5, "F2", "0.50"},
      {9.996, "0.00", "10.00"},
      {0.5, "F0", "1"},
      {-0.04, "F1", "0.0"},
      {0.004, "F1", "0.0"},
      {1234567, "N0", "1,234,567"},
      {-123456.5, "n0", "-123,457"},
      {999, "N0", "999"},
      {std::numeric_limits<std::int64_t>::min(), "N0", "-9,223,372,036,854,775,808"},
      {1000, "##,###", "1,000"},
      {0, "##,###", ""},
      {0.4, "####", ""},
      {12345.5f, "####", "12346"},
      {0.125, "0%", "13%"},
      {0, "0%", "0%"},
      {7, "", "7"},
      {std::numeric_limits<double>::infinity(), "F1", "Infinity"},
  };
  for (auto& [number, format, expected] : cases) EXPECT_EQ(ToText(number, format), expected) << format;
  // An unknown letter is an error, not a fallback to the default form.
  EXPECT_THROW(ToText(5, "X2"), Error);
}

TEST(Numbers, AreParsedWhole) {
  // White space around the number and a plus sign are allowed.
  EXPECT_EQ(ParseInt32(" +12\r\n"), 12);
  EXPECT_EQ(ParseInt32("-2147483648"), std::numeric_limits<std::int32_t>::min());
  EXPECT_EQ(ParseInt64("9223372036854775807"), std::numeric_limits<std::int64_t>::max());
  EXPECT_EQ(ParseUInt16("65535"), 65535);
  EXPECT_EQ(ParseFloat("-.5"), -0.5f);
  EXPECT_EQ(ParseDouble("1.5E-3"), 0.0015);
  // A number followed by anything else is refused as a whole, and so is 2147483648, one more than
  // fits.
  for (auto bad : {"", " ", "-", "1abc", "3/5", "1 2", "+-1", "--1", "2147483648", "0x10", "1.0", "1,000"}) {
    EXPECT_FALSE(ParseInt32(bad)) << bad;
  }
  // The C library's strtod would read some of these, such as inf and nan, or the beginning of 1,5.
  // Here they are no numbers, nor is one too large for a double.
  for (auto bad : {"", "inf", "nan", "-nan", "1e999", "1.5.", "1,5", "e5"})
    EXPECT_FALSE(ParseDouble(bad)) << bad;
  // Must not wrap round to 65535.
  EXPECT_FALSE(ParseUInt16("-1"));
  EXPECT_FALSE(ParseUInt16("65536"));
}

TEST(Format, FillsPlacesWithTextsAndNumbers) {
  // An inserted text is not searched for places again: the {1} that comes from the first argument
  // stays as it is. Places may repeat and come in any order.
  EXPECT_EQ(Format("{0} costs {1:N0} ({0})", "{1}", 12000), "{1} costs 12,000 ({1})");
  EXPECT_EQ(Format("{1:F1}%{0}", Text(), 2.25f), "2.3%");
  EXPECT_EQ(Format("plain", 1), "plain");
  EXPECT_EQ(Format("", 1), "");
  // The first asks for a second argument where only one is given; the others are broken places or
  // a pattern that does not exist.
  for (auto bad : {"{1}", "{", "{0", "{}", "{a}", "{0:?}"}) EXPECT_THROW(Format(bad, 5), Error) << bad;
  EXPECT_THROW(Format("{0:N0}", "text"), Error);
}

TEST(Random, DrawsWholeRangesAndRepeatsASeed) {
  Random random(7);
  // Int leaves out its upper bound and IntIncl includes it. With 200 draws from at most four
  // values each one turns up, and the fixed seed makes the outcome the same in every run.
  std::set<int> half, whole;
  for (int i = 0; i < 200; ++i) {
    half.insert(random.Int(-1, 2));
    whole.insert(random.IntIncl(-1, 2));
    float real = random.Float(2, 3);
    EXPECT_TRUE(real >= 2 && real <= 3);
  }
  EXPECT_EQ(half, (std::set<int>{-1, 0, 1}));
  EXPECT_EQ(whole, (std::set<int>{-1, 0, 1, 2}));
  EXPECT_EQ(random.Int(5, 5), 5);
  // A range that is empty or reversed gives its lower bound.
  EXPECT_EQ(random.Int(5, 1), 5);
  // This range has 2^32 values, a count that does not fit in 32 bits. Only getting through the
  // call matters here.
  random.IntIncl(std::numeric_limits<int>::min(), std::numeric_limits<int>::max());

  // The second number comes from a Random that was given no seed, so the shared seed has to
  // determine new generators as well.
  auto draw = [] {
    SeedRandom(3);
    Random own;
    return std::tuple(RandomInt(0, 1 << 30), own.Int(0, 1 << 30));
  };
  EXPECT_EQ(draw(), draw());
}

}  // namespace

/*
 * Checks the text type: how none differs from empty, counting in UTF-16 units, conversion with
 * broken input, searching, splitting and joining.
 */
#include <gtest/gtest.h>

#include "engine/base/Error.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"

namespace {

TEST(Text, NoneDiffersFromEmptyButReadsLikeIt) {
  Text none, empty = "";
  EXPECT_FALSE(none == empty);
  EXPECT_EQ(Text(static_cast<const char*>(nullptr)), none);
  EXPECT_EQ(Str("a", none, "b", static_cast<const char*>(nullptr)), "ab");
  EXPECT_STREQ(none.CStr(), "");
  EXPECT_TRUE(none.Trim().IsNone());
  EXPECT_EQ(none.Split(",").Count(), 1);
}

TEST(Text, CountsAndCutsUtf16Units) {
  Text name = "趙a😀é";
  // The units are 趙 at 0, a at 1, the two halves of 😀 at 2 and 3, and é at 4.
  EXPECT_EQ(name.Length16(), 5);
  EXPECT_EQ(name.At16(0), u'趙');
  EXPECT_EQ(name.At16(4), u'é');
  EXPECT_EQ(name.Sub16(1, 3), "a😀");
  EXPECT_EQ(name.Sub16(5), "");
  EXPECT_EQ(name.Sub16(0, 3), "趙a\uFFFD");  // half of a pair
  EXPECT_THROW(name.At16(5), Error);
  // A start equal to the length gave an empty text above; one further throws. At16 needs a unit to
  // return, so it throws at 5 already.
  EXPECT_THROW(name.Sub16(6), Error);
  EXPECT_THROW(name.Sub16(1, 5), Error);
  EXPECT_THROW(name.Sub16(1, -1), Error);
}

TEST(Text, InvalidBytesBecomeReplacementCharacters) {
  // A character that is merely cut off gives one replacement for all its bytes, while bytes that
  // can form no character give one each.
  const std::pair<std::string_view, std::u16string_view> cases[] = {
      {"a\xFFz", u"a\uFFFDz"},
      {"\xE8\xB6", u"\uFFFD"},                           // cut off
      {"\xE8\xB6z", u"\uFFFDz"},                         // the next character is kept
      {"\xC0\xAF", u"\uFFFD\uFFFD"},                     // longer than needed
      {"\xED\xA0\x80", u"\uFFFD\uFFFD\uFFFD"},           // half of a pair
      {"\xF4\x90\x80\x80", u"\uFFFD\uFFFD\uFFFD\uFFFD"}  // past the last character
  };
  for (auto& [bytes, units] : cases) EXPECT_EQ(ToUtf16(bytes), units) << bytes;
  // The last character there is, the first that takes three bytes and the last that takes two.
  EXPECT_EQ(FromUtf16(ToUtf16("\U0010FFFF\u0800\u07FF")), "\U0010FFFF\u0800\u07FF");
}

TEST(Text, FindsReplacesAndSplits) {
  Text text = "ab,,b";
  EXPECT_EQ(text.Find("b"), 1);
  EXPECT_EQ(text.Find("b", 2), 4);
  EXPECT_EQ(text.Find("b", 9), -1);
  EXPECT_EQ(text.FindLast("b"), 4);
  EXPECT_EQ(text.Sub(3), ",b");
  // Unlike Sub16, a start past the end gives an empty text here and no error.
  EXPECT_EQ(text.Sub(9, 2), "");
  EXPECT_EQ(text.Replace("b", "bb"), "abb,,bb");
  EXPECT_EQ(text.Replace("", "x"), text);
  EXPECT_EQ(Text(" \t a b\r\n").Trim(), "a b");
  // The ß stays as it is and does not become SS.
  EXPECT_EQ(Text("Straße 趙 Z").Upper(), "STRAßE 趙 Z");

  EXPECT_EQ(Join(Text("a,b,").Split(","), "|"), "a|b|");
  EXPECT_EQ(Text("a,b,").Split(",").Count(), 3);
  EXPECT_EQ(Text("").Split(",").Count(), 1);
  EXPECT_EQ(Join(Text(",a,,b,").SplitFilled(","), "|"), "a|b");
  EXPECT_EQ(Join(List<int>{3, 4}, ","), "3,4");
}

TEST(Text, JoinsPartsInTheirDefaultForm) {
  // The uint8_t must come out as the number 7, not as the character with that code.
  EXPECT_EQ(Str("Btn_", 3, '/', std::uint8_t{7}, true, std::uint64_t{18446744073709551615u}, INT64_MIN),
            "Btn_3/7True18446744073709551615-9223372036854775808");
}

}  // namespace

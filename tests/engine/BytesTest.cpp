/*
 * Turns numbers and texts into bytes and back, and steps through protobuf messages. The reads in a
 * test share one position, so each expectation depends on those before it. What a writer has put
 * down is read back in the same order and by the same kinds. Input that is cut short or malformed
 * has to end in an Error.
 */
#include "engine/base/Bytes.h"

#include <gtest/gtest.h>

#include "engine/base/Error.h"

using namespace std::string_view_literals;

namespace {

TEST(Bytes, AreReadLowestFirst) {
  ByteReader reader("\x01\x02\x00\x00\xFF\x03\x00趙a\x00\x00\x80\x3F"sv);
  EXPECT_EQ(reader.Read<std::int32_t>(), 0x201);
  EXPECT_FALSE(reader.ReadBool());
  EXPECT_EQ(reader.ReadText(), "趙");
  EXPECT_EQ(reader.ReadByte(), 'a');
  // Four bytes are left and a double needs eight. The failed read takes none of them, or the float
  // after it would fail.
  EXPECT_THROW(reader.Read<double>(), Error);
  EXPECT_EQ(reader.Read<float>(), 1);
  EXPECT_EQ(reader.Left(), 0u);
  // At the end ReadByte gives 0 and ReadOr its fallback, while Read throws.
  EXPECT_EQ(reader.ReadByte(), 0);
  EXPECT_EQ(reader.ReadOr<std::int16_t>(0), 0);
  EXPECT_THROW(reader.Read<std::uint8_t>(), Error);
}

TEST(Bytes, RefuseTextsBeyondTheEnd) {
  for (auto bytes : {"\x03\x00ab"sv, "\xFF\xFF"sv, "\x01"sv})
    EXPECT_THROW(ByteReader(bytes).ReadText(), Error);
  // The last one is a length of UINT64_MAX, which would overflow if it were added to a position.
  for (auto bytes : {"\x03"sv, "\xFF"sv, "\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF"sv,
                     "\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\x01"sv}) {
    EXPECT_THROW(ByteReader(bytes).ReadLongText(), Error);
  }
}

TEST(Bytes, AreWrittenAsTheyAreRead) {
  Text longText = std::string(200, 'x');
  ByteWriter writer;
  writer.Write(std::int64_t{-5}).Write(true).WriteText("趙").WriteLongText(longText).WriteCompact(UINT64_MAX);
  ByteReader reader(writer.Bytes());
  EXPECT_EQ(reader.Read<std::int64_t>(), -5);
  EXPECT_TRUE(reader.ReadBool());
  EXPECT_EQ(reader.ReadText(), "趙");
  std::size_t before = reader.Position();
  EXPECT_EQ(reader.ReadLongText(), longText);
  // A compact length holds seven bits in a byte, so 200 takes two: 200 + 2.
  EXPECT_EQ(reader.Position() - before, 202u);
  EXPECT_EQ(reader.ReadCompact(), UINT64_MAX);
  EXPECT_THROW(writer.WriteText(std::string(40'000, 'x')), Error);
}

TEST(Protobuf, GivesFieldsInOrder) {
  // 1: a text, 3: -1 as an enumeration or whole number, 9: 4 bytes, 10: 8 bytes, 1: another text
  ProtobufReader message(
      "\x0A\x02hi\x18\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\x01\x4D....\x51........\x0A\x00"sv);
  ASSERT_TRUE(message.Next());
  EXPECT_EQ(message.Field(), 1);
  EXPECT_EQ(message.Bytes(), "hi");
  EXPECT_THROW(message.Number(), Error);
  ASSERT_TRUE(message.Next());
  EXPECT_EQ(message.Field(), 3);
  EXPECT_EQ(message.Number(), -1);
  // Fields 9 and 10 are passed over unread.
  ASSERT_TRUE(message.Next() && message.Next() && message.Next());
  EXPECT_EQ(message.Bytes(), "");
  EXPECT_FALSE(message.Next());
}

TEST(Protobuf, RefusesMalformedMessages) {
  for (auto bytes : {"\x0A"sv, "\x0A\x05hi"sv, "\x08"sv, "\x0B"sv, "\x0D..."sv}) {
    EXPECT_THROW(ProtobufReader(bytes).Next(), Error);
  }
}

}  // namespace

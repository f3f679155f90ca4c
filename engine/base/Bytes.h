// Values packed into bytes, lowest byte first, as native messages and small files hold them.
//
//   ByteReader message(bytes);
//   auto code = message.Read<std::int32_t>();   throws and stays where it is when too few bytes are left
//   Text name = message.ReadText();
//
// Lists come as a count and their elements: read them one by one, and reserve nothing by a count that was
// read.
#pragma once

#include <cstdint>
#include <cstring>
#include <string>
#include <string_view>
#include <type_traits>

#include "engine/base/Text.h"

static_assert(__BYTE_ORDER__ == __ORDER_LITTLE_ENDIAN__);

// Reads bytes that somebody else keeps.
class ByteReader {
 public:
  explicit ByteReader(std::string_view bytes) : m_bytes(bytes) {}

  std::size_t Position() const { return m_position; }
  std::size_t Left() const { return m_bytes.size() - m_position; }

  std::string_view Take(std::size_t count);  // the next bytes as they are

  template <class T>
  requires std::is_arithmetic_v<T> T Read() {
    T value;
    std::memcpy(&value, Take(sizeof value).data(), sizeof value);
    return value;
  }
  // Of a reader that never fails: the other value when too few bytes are left.
  template <class T>
  T ReadOr(T otherwise) {
    return Left() < sizeof(T) ? otherwise : Read<T>();
  }
  std::uint8_t ReadByte() { return ReadOr<std::uint8_t>(0); }
  bool ReadBool() { return ReadByte() == 1; }

  Text ReadText();              // a 16-bit count of bytes, then UTF-8
  Text ReadLongText();          // the same with a compact count
  std::uint64_t ReadCompact();  // 7 bits in each byte, the last one without its high bit

 private:
  std::string_view m_bytes;
  std::size_t m_position = 0;
};

class ByteWriter {
 public:
  const std::string& Bytes() const { return m_bytes; }

  template <class T>
  requires std::is_arithmetic_v<T> ByteWriter& Write(T value) {
    m_bytes.append(reinterpret_cast<const char*>(&value), sizeof value);
    return *this;
  }
  ByteWriter& WriteBytes(std::string_view bytes);
  ByteWriter& WriteText(std::string_view text);  // throws when it is longer than its count can tell
  ByteWriter& WriteLongText(std::string_view text);
  ByteWriter& WriteCompact(std::uint64_t number);

 private:
  std::string m_bytes;
};

// One Protocol Buffers message, field by field. What is malformed throws.
//
//   for (ProtobufReader message(bytes); message.Next();) {
//     if (message.Field() == 1) path = message.Bytes();
//   }
class ProtobufReader {
 public:
  explicit ProtobufReader(std::string_view message) : m_rest(message) {}

  bool Next();  // goes to the next field; false behind the last one
  int Field() const { return m_field; }
  std::string_view Bytes() const;  // of a text or a message in the message
  std::int64_t Number() const;     // of a whole number or an enumeration

 private:
  enum class Kind { Number, Long, Bytes, Short = 5 };

  void Check(Kind kind) const;

  ByteReader m_rest;
  int m_field = 0;
  Kind m_kind = Kind::Number;
  std::uint64_t m_number = 0;
  std::string_view m_bytes;
};

/*
 * Reads and writes packed values. Each read here ends in Take, which checks the bounds before it
 * moves the position; ProtobufReader walks its message with a ByteReader and so gets the same
 * check. Views handed out point into the caller's bytes, which must outlive them.
 */
#include "engine/base/Bytes.h"

#include <limits>

#include "engine/base/Error.h"

std::string_view ByteReader::Take(std::size_t count) {
  // Compared with what is left, not added to the position: a count near 2^64 from ReadCompact
  // would overflow the sum.
  if (count > Left()) {
    Throw(std::to_string(count) + " bytes were to be read where " + std::to_string(Left()) + " are left");
  }
  m_position += count;
  return m_bytes.substr(m_position - count, count);
}

Text ByteReader::ReadText() {
  auto size = Read<std::int16_t>();
  // As a std::size_t a negative count would become a huge one.
  if (size < 0) Throw("a text of " + std::to_string(size) + " bytes");
  return Take(size);
}

Text ByteReader::ReadLongText() {
  return Take(ReadCompact());
}

std::uint64_t ByteReader::ReadCompact() {
  std::uint64_t number = 0;
  // At most ten bytes; of the tenth only the lowest bit still fits. AC 02 gives 0x2C + (2 << 7) =
  // 300.
  for (int shift = 0; shift < 64; shift += 7) {
    auto byte = Read<std::uint8_t>();
    number |= static_cast<std::uint64_t>(byte & 0x7F) << shift;
    if (byte < 0x80) return number;
  }
  Throw("a compact number without an end");
}

ByteWriter& ByteWriter::WriteBytes(std::string_view bytes) {
  m_bytes += bytes;
  return *this;
}

ByteWriter& ByteWriter::WriteText(std::string_view text) {
  if (text.size() > std::numeric_limits<std::int16_t>::max()) Throw("a text is too long for a message");
  return Write(static_cast<std::int16_t>(text.size())).WriteBytes(text);
}

ByteWriter& ByteWriter::WriteLongText(std::string_view text) {
  return WriteCompact(text.size()).WriteBytes(text);
}

ByteWriter& ByteWriter::WriteCompact(std::uint64_t number) {
  // The cast keeps the low eight bits: 300 | 0x80 is 0x1AC, written as AC, then 02 follows.
  for (; number > 0x7F; number >>= 7) m_bytes += static_cast<char>(number | 0x80);
  m_bytes += static_cast<char>(number);
  return *this;
}

bool ProtobufReader::Next() {
  if (!m_rest.Left()) return false;
  std::uint64_t tag = m_rest.ReadCompact();
  // A tag of 0x12 is field 2 of kind 2, Bytes.
  m_field = static_cast<int>(tag >> 3);
  m_kind = static_cast<Kind>(tag & 7);
  m_bytes = {};
  switch (m_kind) {
    case Kind::Number:
      m_number = m_rest.ReadCompact();
      return true;
    case Kind::Bytes:
      m_bytes = m_rest.Take(m_rest.ReadCompact());
      return true;
    case Kind::Long:
      // Fixed-width values are only skipped; Bytes and Number throw for them.
      m_rest.Take(8);
      return true;
    case Kind::Short:
      m_rest.Take(4);
      return true;
  }
  Throw("a Protocol Buffers message is malformed");
}

std::string_view ProtobufReader::Bytes() const {
  Check(Kind::Bytes);
  return m_bytes;
}

std::int64_t ProtobufReader::Number() const {
  Check(Kind::Number);
  // Negative numbers come as 64-bit two's complement, so the cast restores their sign.
  return static_cast<std::int64_t>(m_number);
}

void ProtobufReader::Check(Kind kind) const {
  if (m_kind != kind) Throw("field " + std::to_string(m_field) + " is of another type");
}

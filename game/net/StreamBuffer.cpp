/*
 * Keeps the unread bytes of a list between m_iRead and m_iWrite. Writing moves the second index,
 * and reads that consume move the first through Take. Reading frees no room by itself;
 * FormationBuffer or ResetBuffer does.
 */
#include "game/net/StreamBuffer.h"

StreamBuffer::StreamBuffer(List<std::uint8_t> buffer, int size) : m_lstBuffer(buffer), m_iWrite(size) {
  if (size < 0 || size > buffer.Count()) Throw("a buffer has fewer bytes than it is said to have");
}

std::string_view StreamBuffer::Unread() const {
  // When all is read, m_iRead may equal the list's length and must not be used as an index.
  if (Size() == 0) return {};
  return {reinterpret_cast<const char*>(&m_lstBuffer[m_iRead]), static_cast<std::size_t>(Size())};
}

void StreamBuffer::FormationBuffer() {
  // Copied out first, since the reset makes the unread part empty.
  std::string unread(Unread());
  ResetBuffer();
  for (char byte : unread) m_lstBuffer[m_iWrite++] = static_cast<std::uint8_t>(byte);
}

List<std::uint8_t> StreamBuffer::GetBuffer() const {
  if (Size() == 0) return nullptr;
  auto copy = List<std::uint8_t>::New();
  for (char byte : Unread()) copy.Add(static_cast<std::uint8_t>(byte));
  return copy;
}

bool StreamBuffer::Write(std::string_view bytes) {
  // One byte stays free: with 2048 bytes and m_iWrite at 2040, 7 more fit and 8 are refused.
  if (bytes.size() >= static_cast<std::size_t>(GetLength() - m_iWrite)) return false;
  if (!bytes.empty()) std::memcpy(&m_lstBuffer[m_iWrite], bytes.data(), bytes.size());
  m_iWrite += static_cast<int>(bytes.size());
  return true;
}

std::string_view StreamBuffer::Take(int size) {
  if (size < 0 || size > Size()) Throw("a buffer has too few bytes left");
  std::string_view taken = Unread().substr(0, size);
  m_iRead += size;
  return taken;
}

List<std::uint8_t> StreamBuffer::Read(int size) {
  if (size < 0 || size > Size()) return nullptr;
  auto bytes = List<std::uint8_t>::New();
  for (char byte : Take(size)) bytes.Add(static_cast<std::uint8_t>(byte));
  return bytes;
}

std::u16string StreamBuffer::ReadChars(int num) {
  std::u16string chars;
  for (int i = 0; i < num; ++i) chars += Read<char16_t>();
  return chars;
}

Text StreamBuffer::ReadStr() {
  // A negative count throws in Take, like one beyond the unread bytes.
  return Text(Take(Read<std::int16_t>()));
}

void StreamBuffer::WriteData(std::u16string_view text) {
  // Counts bytes, not characters: three characters give 6.
  WriteData(static_cast<std::int16_t>(text.size() * sizeof(char16_t)));
  for (char16_t c : text) WriteData(c);
}

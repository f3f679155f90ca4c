// StreamBuffer: bytes with a place to read from and one to write to, lowest byte first; the packets of a
// TcpSession. What the native library sends is read by ByteReader.
//
// A typed read throws when too few bytes are left, but for bytes and bools, which are 0 and false then. A
// buffer of N bytes takes N - 1; what doesn't fit is refused as a whole.
#pragma once

#include <cstring>
#include <string_view>
#include <type_traits>

#include "engine/base/List.h"
#include "engine/base/Text.h"

class StreamBuffer : public Shared {
 public:
  static constexpr int DEFAULT_BUFFER_SIZE = 2048;

  explicit StreamBuffer(int bufferSize = DEFAULT_BUFFER_SIZE)
      : m_lstBuffer(List<std::uint8_t>::New(bufferSize)) {}
  StreamBuffer(List<std::uint8_t> buffer, int size);  // uses the list itself, of which so many bytes count

  void ResetBuffer() { m_iRead = m_iWrite = 0; }
  int GetLength() const { return m_lstBuffer ? m_lstBuffer.Count() : 0; }
  int ReadIndex() const { return m_iRead; }
  int WriteIndex() const { return m_iWrite; }
  int Size() const { return m_iWrite - m_iRead; }  // not read yet
  void FormationBuffer();                          // makes room: what isn't read yet goes to the front
  List<std::uint8_t> GetBuffer() const;            // a copy of what isn't read yet; none when that is nothing
  std::string_view Unread() const;                 // as long as nobody writes

  bool Write(std::string_view bytes);
  List<std::uint8_t> Read(int size);  // none, and nothing is read, when too few are left

  template <class T>
  requires std::is_arithmetic_v<T> T Read() {
    T value;
    std::memcpy(&value, Take(sizeof value).data(), sizeof value);
    return value;
  }
  std::uint8_t ReadByte() { return Size() > 0 ? Read<std::uint8_t>() : 0; }
  bool ReadBool() { return ReadByte() == 1; }
  std::u16string ReadChars(int num);
  Text ReadStr();  // a 16-bit count of bytes, then UTF-8

  template <class T>
  requires std::is_arithmetic_v<T>
  void WriteData(T value) { Write({reinterpret_cast<const char*>(&value), sizeof value}); }
  void WriteData(std::u16string_view text);  // a 16-bit count of bytes, then UTF-16: no text for ReadStr

 private:
  std::string_view Take(int size);

  List<std::uint8_t> m_lstBuffer;
  int m_iRead = 0, m_iWrite = 0;
};

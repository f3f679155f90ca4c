// A byte message, read as the values that it becomes:
//
//   auto worth = message.Next<std::int64_t>();
//   auto items = message.Next<List<Ref<SDropRankItem>>>();
//   message.Fill(info->begin_time, info->url);
//
// A number takes as many bytes as its type has, an enumeration 32 bits; a bool is a 32-bit 1, and a list
// begins with a 32-bit count. A record is its fields in their order, but for maps, which lie differently in
// each message. Too few bytes are an error, though not for a single byte, which is 0 then.
#pragma once

#include "engine/base/Bytes.h"
#include "engine/base/Record.h"

class MessageReader : public ByteReader {
 public:
  using ByteReader::ByteReader;

  template <class T>
  T Next() {
    T value{};
    Fill(value);
    return value;
  }
  template <class... T>
  void Fill(T&... values) {
    (FillOne(values), ...);
  }
  // The elements as read(message) answers them, each.
  template <class Read>
  auto NextList(Read read) {
    auto list = List<decltype(read(*this))>::New();
    for (int left = Next<int>(); left > 0; --left) {
      CheckElement();
      list.Add(read(*this));
    }
    return list;
  }

 private:
  template <class T>
  void FillOne(T& value) {
    if constexpr (std::is_enum_v<T>) {
      value = static_cast<T>(Read<std::int32_t>());
    } else {
      ReadValue(FieldTypeOf<T>(), &value);
    }
  }
  void ReadValue(const FieldType& type, void* value);
  void ReadFields(const RecordType& type, void* record);
  void ReadItems(const FieldType& type, void* list);
  void CheckElement() const;  // bytes that aren't there read as 0, and a count may promise billions
};

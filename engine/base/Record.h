// Records: plain data whose fields are described once, in a list file that is read twice. The first reading
// gives the structs, the second one table of fields for each, from which ordinary functions copy a record out
// of native memory, write it there, and read and write JSON.
//
//   RECORD(PlayerReward)                          in a list file
//     FIELD(reward_type_, std::uint8_t)
//     FIELD(name_, Text)
//   END_RECORD
//
//   #include "engine/base/RecordStructs.h"        in a header: the structs
//   #include "rewards.inc"
//   #include "engine/base/RecordTables.h"         in one .cpp: their tables
//   #include "rewards.inc"
//
// RECORD types are shared through Ref and can't be copied by accident (CopyRecord does it on purpose);
// VALUE_RECORD types are plain values. DERIVED_RECORD(Name, Base) adds fields to those of its base.
// Native memory is packed to 4 bytes; texts there are addresses of UTF-8, and fields of type Address lead on.
//
// What else a list may say:
//   FIELD_IS(level_, -1, int)                     a first value other than zero
//   FIELD_NEW(rewards_, List<Ref<PlayerReward>>)  a list, map or record that is there from the start
//   EMBEDDED(reward_, PlayerReward)               a Ref to a record that lies in place in native memory
//   INLINE_TEXT(name_, 32)                        a Text that does, in so many bytes
//   ITEM_OF(Owner, getCost, SCostItem, cost_)     Ref<SCostItem> getCost() const: a copy of what cost_ leads
//   to ITEMS_OF(Owner, getCosts, SCostItem, costs_, CopyUntilNull)
//                                                 List<Ref<SCostItem>> getCosts() const, from an array of
//                                                 addresses
//   MEMBER(int getLevel(int index) const)         anything else that the struct declares
// For the bodies of ITEM_OF and ITEMS_OF, the .cpp reads the list once more after
// "engine/base/RecordItems.h".
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <cstring>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "engine/base/Text.h"

// An address in native memory: of a record, a text or a number. 0 is none.
using Address = std::uint64_t;

class RecordType;

enum class FieldKind : std::uint8_t {
  Bool,  // 4 bytes in native memory, any non-zero value is true
  Int8,
  UInt8,
  Int16,
  UInt16,
  Int32,
  UInt32,
  Int64,
  UInt64,
  Float,
  Double,
  Text,
  Embedded,   // a value record in place
  RecordRef,  // a Ref to a record: JSON only, unless it is in place
  Items,      // a List: JSON only
  Entries,    // a Map with text keys: JSON only
  None        // not described: neither JSON nor native memory has it
};

// Sees the elements of a list, or those of a map with their keys.
using ElementVisitor = std::function<void(void* element, const Text& key)>;

// What a field's type is, and how to make one.
struct FieldType {
  FieldKind kind = FieldKind::None;
  int count = 0;            // elements of an inline array, else 0
  std::size_t size = 0;     // of one element in the struct
  std::size_t inPlace = 0;  // Text, RecordRef: bytes of native memory, when it lies there and not elsewhere
  const RecordType& (*record)() = nullptr;     // Embedded, RecordRef
  const FieldType* element = nullptr;          // Items, Entries
  Ref<Shared> (*make)(void* field) = nullptr;  // RecordRef, Items, Entries: puts a new one into the field
  Ref<Shared> (*held)(const void* field) = nullptr;  // the same three: what the field holds, or none
  void* (*add)(void* field,
               const Text& key) = nullptr;  // Items: a default element at the end; Entries: under the key
  void (*each)(const void* field, const ElementVisitor& visit) = nullptr;  // Items, Entries that aren't none
  void (*clear)(void* field) = nullptr;                  // the same three and Text: makes it none
  void (*assign)(void* to, const void* from) = nullptr;  // the whole field
};

struct Field {
  const char* name;
  std::size_t offset;  // in the struct
  const FieldType* type;
};

class RecordType {
 public:
  RecordType(const char* name, const RecordType* base, std::vector<Field> own);

  const char* Name() const { return m_name; }
  const std::vector<Field>& Fields() const { return m_fields; }  // the base's first
  const Field* Find(std::string_view name) const;

  // In native memory, where each field starts at a multiple of its size or of 4, whichever is smaller.
  std::size_t NativeSize() const { return m_nativeSize; }
  std::size_t NativeOffset(int field) const { return m_nativeOffsets[field]; }

 private:
  const char* m_name;
  std::vector<Field> m_fields;
  std::vector<std::size_t> m_nativeOffsets;
  std::size_t m_nativeSize = 0;
};

struct Record : Shared {
  virtual const RecordType& DynamicType() const = 0;
};

template <class T>
concept Described = requires {
  T::StaticType();
};

template <class T>
const FieldType& FieldTypeOf();

// --- Native memory. All of it is read and written bytewise, since fields there are unaligned.

// Copies texts and whatever a native record points to to places that stay: the native side's own memory.
class NativeMemory {
 public:
  virtual ~NativeMemory() = default;
  virtual void* Take(std::size_t bytes) = 0;  // zeroed, and never moved
  Address Keep(const Text& text);             // 0 for none
};

void ReadNative(const RecordType& type, void* record, const void* native);
void WriteNative(const RecordType& type, const void* record, void* native, NativeMemory& texts);

// A copy of what lies at the address: a Ref to a record, none for 0; or a value record, a text or a number,
// empty for 0.
template <class T>
auto CopyNative(Address address) {
  const void* native = reinterpret_cast<const void*>(address);
  if constexpr (std::is_base_of_v<Record, T>) {
    Ref<T> record;
    if (!address) return record;
    record = New<T>();
    ReadNative(T::StaticType(), record.Get(), native);
    return record;
  } else {
    T value{};
    if (!address) return value;
    if constexpr (Described<T>) {
      ReadNative(T::StaticType(), &value, native);
    } else if constexpr (std::is_same_v<T, Text>) {
      value = Text(static_cast<const char*>(native));
    } else {
      std::memcpy(&value, native, sizeof value);
    }
    return value;
  }
}
template <class T>
using NativeCopy = decltype(CopyNative<T>(0));

// Writes the record to a place of its own that stays.
Address KeepNative(const Ref<Record>& record, NativeMemory& memory);

// The two ways in which arrays of addresses are read as lists of copies.
template <class T>
List<NativeCopy<T>> CopyUntilNull(const Address* addresses, int count) {
  auto list = List<NativeCopy<T>>::New();
  for (int i = 0; i < count && addresses[i]; ++i) list.Add(CopyNative<T>(addresses[i]));
  return list;
}
template <class T>
List<NativeCopy<T>> CopySkippingNull(const Address* addresses, int count) {
  auto list = List<NativeCopy<T>>::New();
  for (int i = 0; i < count; ++i) {
    if (addresses[i]) list.Add(CopyNative<T>(addresses[i]));
  }
  return list;
}
template <class T, std::size_t N>
auto CopyUntilNull(const std::array<Address, N>& addresses) {
  return CopyUntilNull<T>(addresses.data(), N);
}
template <class T, std::size_t N>
auto CopySkippingNull(const std::array<Address, N>& addresses) {
  return CopySkippingNull<T>(addresses.data(), N);
}

// --- Copies and JSON.

// Copies every field; lists, maps and records inside stay shared.
void CopyFields(const Record& from, Record& to);
template <class T>
Ref<T> CopyRecord(const Ref<T>& record) {
  Ref<T> copy = New<T>();
  CopyFields(*record, *copy);
  return copy;
}

// Keys equal field names exactly; unknown keys are skipped, missing ones keep the fields as they are; a
// byte-order mark is accepted. Invalid text or a value that does not fit throws.
void ReadJson(const RecordType& type, void* record, std::string_view json);
Text WriteJson(const RecordType& type, const void* record);  // compact, in field order
Text WriteJson(const FieldType& type, const void* value);

template <Described T>
Ref<T> FromJson(std::string_view json) {
  Ref<T> record = New<T>();
  ReadJson(T::StaticType(), record.Get(), json);
  return record;
}
template <class T>
Text ToJson(const Ref<T>& record) {
  return WriteJson(record->DynamicType(), record.Get());
}
template <class T>
Text ToJson(const Map<Text, T>& map) {
  return WriteJson(FieldTypeOf<Map<Text, T>>(), &map);
}

// Sets one field from text, as files of object trees and tables do. Throws when it does not fit.
void SetField(const Field& field, void* record, const Text& text);

// --- How types are described.

namespace record_detail {

template <class T>
struct ArrayOf {
  static constexpr int count = 0;
  using Element = T;
};
template <class T, std::size_t N>
struct ArrayOf<std::array<T, N>> {
  static constexpr int count = static_cast<int>(N);
  using Element = T;
};

template <class T>
struct ContainerOf {
  static constexpr FieldKind kind = FieldKind::None;
};
template <class T>
struct ContainerOf<List<T>> {
  static constexpr FieldKind kind = FieldKind::Items;
  using Element = T;
};
template <class T>
struct ContainerOf<Map<Text, T>> {
  static constexpr FieldKind kind = FieldKind::Entries;
  using Element = T;
};

template <class T>
struct IsRecordRef : std::false_type {};
template <class T>
struct IsRecordRef<Ref<T>> : std::true_type {
  using Target = T;
};

template <class T>
constexpr FieldKind NumberKind() {
  if constexpr (std::is_enum_v<T>) {
    return NumberKind<std::underlying_type_t<T>>();
  } else if constexpr (std::is_same_v<T, bool>) {
    return FieldKind::Bool;
  } else if constexpr (std::is_same_v<T, float>) {
    return FieldKind::Float;
  } else if constexpr (std::is_same_v<T, double>) {
    return FieldKind::Double;
  } else if constexpr (std::is_integral_v<T>) {
    constexpr int at = sizeof(T) == 1 ? 0 : sizeof(T) == 2 ? 2 : sizeof(T) == 4 ? 4 : 6;
    return static_cast<FieldKind>(static_cast<int>(FieldKind::Int8) + at + std::is_unsigned_v<T>);
  } else {
    return FieldKind::None;
  }
}

template <class T>
FieldType Describe() {
  using Element = typename ArrayOf<T>::Element;
  FieldType type;
  type.count = ArrayOf<T>::count;
  type.size = sizeof(Element);
  type.kind = NumberKind<Element>();
  type.assign = [](void* to, const void* from) { *static_cast<T*>(to) = *static_cast<const T*>(from); };
  if constexpr (std::is_convertible_v<std::nullptr_t, Element>) {
    type.clear = [](void* field) { *static_cast<Element*>(field) = nullptr; };
  }
  if constexpr (std::is_same_v<Element, Text>) {
    type.kind = FieldKind::Text;
  } else if constexpr (IsRecordRef<Element>::value) {
    type.kind = FieldKind::RecordRef;
    using Target = typename IsRecordRef<Element>::Target;
    type.record = &Target::StaticType;
    type.make = [](void* field) -> Ref<Shared> { return *static_cast<Element*>(field) = New<Target>(); };
    type.held = [](const void* field) -> Ref<Shared> { return *static_cast<const Element*>(field); };
  } else if constexpr (ContainerOf<Element>::kind != FieldKind::None) {
    type.kind = ContainerOf<Element>::kind;
    type.element = &FieldTypeOf<typename ContainerOf<Element>::Element>();
    type.make = [](void* field) -> Ref<Shared> {
      return (*static_cast<Element*>(field) = Element::New()).Shared();
    };
    type.held = [](const void* field) -> Ref<Shared> { return static_cast<const Element*>(field)->Shared(); };
    if constexpr (ContainerOf<Element>::kind == FieldKind::Items) {
      type.add = [](void* field, const Text&) -> void* {
        auto& list = *static_cast<Element*>(field);
        list.Add({});
        return &list.Last();
      };
      type.each = [](const void* field, const ElementVisitor& visit) {
        auto& list = *static_cast<const Element*>(field);
        for (int i = 0; i < list.Count(); ++i) visit(&list[i], nullptr);
      };
    } else {
      type.add = [](void* field, const Text& key) -> void* {
        auto& map = *static_cast<Element*>(field);
        map.Set(key, {});
        return &map[key];
      };
      type.each = [](const void* field, const ElementVisitor& visit) {
        auto& map = *static_cast<const Element*>(field);
        for (const Text& key : map.Keys()) visit(&map[key], key);
      };
    }
  } else if constexpr (Described<Element>) {
    type.kind = FieldKind::Embedded;
    type.record = &Element::StaticType;
  }
  return type;
}

// For FIELD_NEW.
template <class T>
T MakeNew() {
  if constexpr (IsRecordRef<T>::value) {
    return New<typename T::Target>();
  } else {
    return T::New();
  }
}

}  // namespace record_detail

template <class T>
const FieldType& FieldTypeOf() {
  static const FieldType type = record_detail::Describe<T>();
  return type;
}

// Of a Text or a Ref to a record that lies in place in native memory. 0 bytes: as many as the record takes.
template <class T, std::size_t bytes = 0>
const FieldType& InPlaceTypeOf() {
  static const FieldType type = [] {
    FieldType type = record_detail::Describe<T>();
    type.inPlace = type.record ? type.record().NativeSize() : bytes;
    return type;
  }();
  return type;
}

#include "engine/base/Record.h"

#include <algorithm>
#include <cstring>

namespace {

std::size_t NativeSizeOf(const FieldType& type) {
  if (type.inPlace) return type.inPlace;
  switch (type.kind) {
    case FieldKind::Bool:
      return 4;
    case FieldKind::Text:
      return sizeof(Address);
    case FieldKind::Embedded:
      return type.record().NativeSize();
    default:
      return type.size;
  }
}

bool IsNative(const FieldType& type) {
  return type.kind <= FieldKind::Embedded || type.inPlace;
}

template <class T>
T Load(const void* native) {
  T value;
  std::memcpy(&value, native, sizeof value);
  return value;
}

Text ShortText(const void* native, std::size_t bytes) {
  const char* chars = static_cast<const char*>(native);
  return std::string_view(chars, strnlen(chars, bytes));
}

std::size_t NativeAlignmentOf(const RecordType& type);

std::size_t NativeAlignmentOf(const FieldType& type) {
  if (type.record) return NativeAlignmentOf(type.record());
  if (type.inPlace) return 1;
  return std::min<std::size_t>(NativeSizeOf(type), 4);
}

std::size_t NativeAlignmentOf(const RecordType& type) {
  std::size_t largest = 1;
  for (const Field& field : type.Fields()) {
    if (IsNative(*field.type)) largest = std::max(largest, NativeAlignmentOf(*field.type));
  }
  return largest;
}

std::size_t RoundUp(std::size_t offset, std::size_t alignment) {
  return (offset + alignment - 1) / alignment * alignment;
}

// Calls copy(type, element in the record, element in native memory) for every native field's every element.
template <class Copy>
void ForEachElement(const RecordType& type, const void* record, const void* native, Copy copy) {
  for (std::size_t i = 0; i < type.Fields().size(); ++i) {
    const Field& field = type.Fields()[i];
    if (!IsNative(*field.type)) continue;
    char* inRecord = const_cast<char*>(static_cast<const char*>(record)) + field.offset;
    char* inNative =
        const_cast<char*>(static_cast<const char*>(native)) + type.NativeOffset(static_cast<int>(i));
    for (int n = std::max(field.type->count, 1); n > 0; --n) {
      copy(*field.type, inRecord, inNative);
      inRecord += field.type->size;
      inNative += NativeSizeOf(*field.type);
    }
  }
}

}  // namespace

RecordType::RecordType(const char* name, const RecordType* base, std::vector<Field> own) : m_name(name) {
  if (base) m_fields = base->m_fields;
  m_fields.insert(m_fields.end(), own.begin(), own.end());
  for (const Field& field : m_fields) {
    if (!IsNative(*field.type)) {
      m_nativeOffsets.push_back(m_nativeSize);
      continue;
    }
    m_nativeOffsets.push_back(RoundUp(m_nativeSize, NativeAlignmentOf(*field.type)));
    m_nativeSize = m_nativeOffsets.back() + NativeSizeOf(*field.type) * std::max(field.type->count, 1);
  }
  m_nativeSize = RoundUp(m_nativeSize, NativeAlignmentOf(*this));
}

const Field* RecordType::Find(std::string_view name) const {
  auto at =
      std::find_if(m_fields.begin(), m_fields.end(), [&](const Field& field) { return name == field.name; });
  return at == m_fields.end() ? nullptr : &*at;
}

void ReadNative(const RecordType& type, void* record, const void* native) {
  ForEachElement(type, record, native, [](const FieldType& type, void* inRecord, const void* inNative) {
    switch (type.kind) {
      case FieldKind::Bool:
        *static_cast<bool*>(inRecord) = Load<std::int32_t>(inNative) != 0;
        break;
      case FieldKind::Text:
        *static_cast<Text*>(inRecord) =
            type.inPlace ? ShortText(inNative, type.inPlace) : CopyNative<Text>(Load<Address>(inNative));
        break;
      case FieldKind::RecordRef:
        ReadNative(type.record(), type.make(inRecord).Get(), inNative);
        break;
      case FieldKind::Embedded:
        ReadNative(type.record(), inRecord, inNative);
        break;
      default:
        std::memcpy(inRecord, inNative, type.size);
    }
  });
}

void WriteNative(const RecordType& type, const void* record, void* native, NativeMemory& texts) {
  ForEachElement(type, record, native, [&](const FieldType& type, const void* inRecord, void* inNative) {
    switch (type.kind) {
      case FieldKind::Bool: {
        std::int32_t flag = *static_cast<const bool*>(inRecord);
        std::memcpy(inNative, &flag, sizeof flag);
        break;
      }
      case FieldKind::Text: {
        const Text& text = *static_cast<const Text*>(inRecord);
        if (type.inPlace) {
          std::memcpy(inNative, text.CStr(), std::min(text.Size(), type.inPlace - 1));
          break;
        }
        Address address = texts.Keep(text);
        std::memcpy(inNative, &address, sizeof address);
        break;
      }
      case FieldKind::RecordRef:
        if (auto held = type.held(inRecord)) WriteNative(type.record(), held.Get(), inNative, texts);
        break;
      case FieldKind::Embedded:
        WriteNative(type.record(), inRecord, inNative, texts);
        break;
      default:
        std::memcpy(inNative, inRecord, type.size);
    }
  });
}

Address NativeMemory::Keep(const Text& text) {
  if (text.IsNone()) return 0;
  void* place = Take(text.Size() + 1);
  std::memcpy(place, text.CStr(), text.Size());
  return reinterpret_cast<Address>(place);
}

Address KeepNative(const Ref<Record>& record, NativeMemory& memory) {
  if (!record) return 0;
  void* place = memory.Take(record->DynamicType().NativeSize());
  WriteNative(record->DynamicType(), record.Get(), place, memory);
  return reinterpret_cast<Address>(place);
}

void CopyFields(const Record& from, Record& to) {
  if (&from.DynamicType() != &to.DynamicType()) {
    Throw(std::string("can't copy a ") + from.DynamicType().Name() + " into a " + to.DynamicType().Name());
  }
  for (const Field& field : from.DynamicType().Fields()) {
    field.type->assign(reinterpret_cast<char*>(&to) + field.offset,
                       reinterpret_cast<const char*>(&from) + field.offset);
  }
}

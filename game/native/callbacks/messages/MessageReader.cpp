/*
 * Fills values by a description of their type, so records need no reading code of their own.
 * ReadValue chooses by kind; ReadFields and ReadItems call it again for each field or element,
 * which covers records and lists inside one another.
 */
#include "game/native/callbacks/messages/MessageReader.h"

void MessageReader::ReadValue(const FieldType& type, void* value) {
  switch (type.kind) {
    case FieldKind::Bool:
      *static_cast<bool*>(value) = Read<std::int32_t>() == 1;
      break;
    case FieldKind::UInt8:
      *static_cast<std::uint8_t*>(value) = ReadByte();
      break;
    case FieldKind::Text:
      *static_cast<Text*>(value) = ReadText();
      break;
    case FieldKind::Embedded:
      ReadFields(type.record(), value);
      break;
    case FieldKind::RecordRef:
      ReadFields(type.record(), type.make(value).Get());
      break;
    case FieldKind::Items:
      ReadItems(type, value);
      break;
    // These take no bytes; callers read maps themselves, as GodCard does.
    case FieldKind::Entries:
    case FieldKind::None:
      break;
    default:
      std::memcpy(value, Take(type.size).data(), type.size);
  }
}

void MessageReader::ReadFields(const RecordType& type, void* record) {
  for (const Field& field : type.Fields()) ReadValue(*field.type, static_cast<char*>(record) + field.offset);
}

void MessageReader::ReadItems(const FieldType& type, void* list) {
  // Made before the count is read, so a count of 0 or less leaves an empty list.
  type.make(list);
  for (int left = Next<int>(); left > 0; --left) {
    // Stops a count that is too high once the bytes run out, before another element is added.
    CheckElement();
    ReadValue(*type.element, type.add(list, nullptr));
  }
}

void MessageReader::CheckElement() const {
  if (Left() == 0) Throw("a list of a message has fewer elements than it says");
}

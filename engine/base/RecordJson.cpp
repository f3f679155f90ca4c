#include <nlohmann/json.hpp>
#include <utility>

#include "engine/base/Numbers.h"
#include "engine/base/Record.h"

namespace {

using Json = nlohmann::ordered_json;

// Calls visit(the field as what it is) for a field that holds a number or a bool; false for others.
template <class Visit>
bool VisitNumber(FieldKind kind, void* field, Visit visit) {
  switch (kind) {
    case FieldKind::Bool:
      return visit(*static_cast<bool*>(field));
    case FieldKind::Int8:
      return visit(*static_cast<std::int8_t*>(field));
    case FieldKind::UInt8:
      return visit(*static_cast<std::uint8_t*>(field));
    case FieldKind::Int16:
      return visit(*static_cast<std::int16_t*>(field));
    case FieldKind::UInt16:
      return visit(*static_cast<std::uint16_t*>(field));
    case FieldKind::Int32:
      return visit(*static_cast<std::int32_t*>(field));
    case FieldKind::UInt32:
      return visit(*static_cast<std::uint32_t*>(field));
    case FieldKind::Int64:
      return visit(*static_cast<std::int64_t*>(field));
    case FieldKind::UInt64:
      return visit(*static_cast<std::uint64_t*>(field));
    case FieldKind::Float:
      return visit(*static_cast<float*>(field));
    case FieldKind::Double:
      return visit(*static_cast<double*>(field));
    default:
      return false;
  }
}

// False when the number doesn't fit.
template <class T, class Whole>
bool Assign(T& to, Whole number) {
  if (!std::in_range<T>(number)) return false;
  to = static_cast<T>(number);
  return true;
}

template <class T>
bool ReadNumber(T& to, const Json& json) {
  if constexpr (std::is_same_v<T, bool>) {
    if (json.is_boolean()) to = json.get<bool>();
    return json.is_boolean();
  } else if constexpr (std::is_floating_point_v<T>) {
    if (json.is_number()) to = json.get<T>();
    return json.is_number();
  } else {
    return json.is_number_unsigned() ? Assign(to, json.get<std::uint64_t>())
                                     : json.is_number_integer() && Assign(to, json.get<std::int64_t>());
  }
}

// A field that can't take its value keeps its own, and all others are read nevertheless: `wrong` tells the
// first.
void Complain(std::string& wrong, const std::string& what) {
  if (wrong.empty()) wrong = what;
}

void ReadRecord(const RecordType& type, void* record, const Json& json, std::string& wrong);
bool ReadElement(const FieldType& type, void* to, const Json& json, std::string& wrong);

// These answer false when the value doesn't fit.
bool ReadField(const FieldType& type, void* to, const Json& json, std::string& wrong) {
  if (!type.count) return ReadElement(type, to, json, wrong);
  if (!json.is_array() || json.size() > static_cast<std::size_t>(type.count)) return false;
  for (std::size_t i = 0; i < json.size(); ++i) {
    if (!ReadElement(type, static_cast<char*>(to) + i * type.size, json[i], wrong)) return false;
  }
  return true;
}

bool ReadItems(const FieldType& type, void* to, const Json& json, std::string& wrong) {
  if (!json.is_array()) return false;
  type.make(to);
  return std::all_of(json.begin(), json.end(), [&](const Json& item) {
    return ReadField(*type.element, type.add(to, nullptr), item, wrong);
  });
}

bool ReadEntries(const FieldType& type, void* to, const Json& json, std::string& wrong) {
  if (!json.is_object()) return false;
  type.make(to);
  for (auto& [name, value] : json.items()) {
    if (!ReadField(*type.element, type.add(to, name), value, wrong)) return false;
  }
  return true;
}

bool ReadElement(const FieldType& type, void* to, const Json& json, std::string& wrong) {
  if (json.is_null() && type.clear) {
    type.clear(to);
    return true;
  }
  switch (type.kind) {
    case FieldKind::Text:
      if (json.is_string()) *static_cast<Text*>(to) = json.get_ref<const std::string&>();
      return json.is_string();
    case FieldKind::Embedded:
      ReadRecord(type.record(), to, json, wrong);
      return true;
    case FieldKind::RecordRef:
      ReadRecord(type.record(), type.make(to).Get(), json, wrong);
      return true;
    case FieldKind::Items:
      return ReadItems(type, to, json, wrong);
    case FieldKind::Entries:
      return ReadEntries(type, to, json, wrong);
    default:
      return VisitNumber(type.kind, to, [&](auto& number) { return ReadNumber(number, json); });
  }
}

void ReadRecord(const RecordType& type, void* record, const Json& json, std::string& wrong) {
  if (!json.is_object()) return Complain(wrong, std::string("JSON that is no object, for a ") + type.Name());
  for (auto& [key, value] : json.items()) {
    const Field* field = type.Find(key);
    if (!field || field->type->kind == FieldKind::None) continue;
    if (!ReadField(*field->type, static_cast<char*>(record) + field->offset, value, wrong)) {
      Complain(wrong, std::string(type.Name()) + " can't take \"" + key + "\" from JSON");
    }
  }
}

// Written straight into the text: an account goes through here whenever its player touches something.

void Write(std::string& to, const FieldType& type, const void* field);

void Write(std::string& to, const Json& word) {
  to += word.dump(-1, ' ', false, Json::error_handler_t::replace);
}

// Each part before it ends in a comma.
void Close(std::string& to, char bracket) {
  if (to.back() == ',') to.pop_back();
  to += bracket;
}

void Write(std::string& to, const RecordType& type, const void* record) {
  to += '{';
  for (const Field& field : type.Fields()) {
    if (field.type->kind == FieldKind::None) continue;
    to.append(1, '"').append(field.name).append("\":");
    Write(to, *field.type, static_cast<const char*>(record) + field.offset);
    to += ',';
  }
  Close(to, '}');
}

void WriteHeld(std::string& to, const FieldType& type, const void* field) {
  Ref<Shared> held = type.held(field);
  if (!held) {
    to += "null";
  } else if (type.kind == FieldKind::RecordRef) {
    auto& record = static_cast<Record&>(*held);
    Write(to, record.DynamicType(), &record);
  } else {
    bool isMap = type.kind == FieldKind::Entries;
    to += isMap ? '{' : '[';
    type.each(field, [&](const void* element, const Text& key) {
      if (isMap) {
        Write(to, Json(key.String()));
        to += ':';
      }
      Write(to, *type.element, element);
      to += ',';
    });
    Close(to, isMap ? '}' : ']');
  }
}

template <class T>
bool WriteNumber(std::string& to, T number) {
  if constexpr (std::is_same_v<T, bool>) {
    to += number ? "true" : "false";
  } else if constexpr (std::is_floating_point_v<T>) {
    Write(to, Json(number));
  } else {
    to += std::to_string(number);
  }
  return true;
}

void WriteElement(std::string& to, const FieldType& type, const void* element) {
  if (type.held) return WriteHeld(to, type, element);
  if (type.kind == FieldKind::Embedded) return Write(to, type.record(), element);
  if (type.kind == FieldKind::Text) {
    auto& text = *static_cast<const Text*>(element);
    return Write(to, text.IsNone() ? Json() : Json(text.String()));
  }
  bool isNumber = VisitNumber(type.kind, const_cast<void*>(element),
                              [&](auto& number) { return WriteNumber(to, number); });
  if (!isNumber) to += "null";
}

void Write(std::string& to, const FieldType& type, const void* field) {
  if (!type.count) return WriteElement(to, type, field);
  to += '[';
  for (int i = 0; i < type.count; ++i) {
    WriteElement(to, type, static_cast<const char*>(field) + i * type.size);
    to += ',';
  }
  Close(to, ']');
}

template <class T>
bool ReadText(T& to, std::string_view text) {
  if constexpr (std::is_same_v<T, bool>) {
    Text word = Text(text).Trim().Lower();
    to = word == "true" || word == "1";
    return to || word == "false" || word == "0";
  } else if constexpr (std::is_floating_point_v<T>) {
    auto number = ParseDouble(text);
    if (number) to = static_cast<T>(*number);
    return number.has_value();
  } else {
    auto number = ParseInt64(text);
    return number && Assign(to, *number);
  }
}

}  // namespace

void ReadJson(const RecordType& type, void* record, std::string_view json) {
  Json parsed;
  try {
    parsed = Json::parse(json);
  } catch (const Json::exception& error) {
    Throw(error.what());
  }
  std::string wrong;
  ReadRecord(type, record, parsed, wrong);
  if (!wrong.empty()) Throw(wrong);
}

Text WriteJson(const RecordType& type, const void* record) {
  std::string json;
  Write(json, type, record);
  return json;
}
Text WriteJson(const FieldType& type, const void* value) {
  std::string json;
  Write(json, type, value);
  return json;
}

void SetField(const Field& field, void* record, const Text& text) {
  void* to = static_cast<char*>(record) + field.offset;
  if (field.type->kind == FieldKind::Text && !field.type->count) {
    *static_cast<Text*>(to) = text;
    return;
  }
  bool fits = !field.type->count &&
              VisitNumber(field.type->kind, to, [&](auto& number) { return ReadText(number, text); });
  if (!fits) Throw("\"" + text.String() + "\" does not fit " + field.name);
}

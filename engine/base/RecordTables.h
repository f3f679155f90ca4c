// Before a list of records is read for its tables of fields, in one .cpp; see Record.h.
#include "engine/base/Record.h"
#include "engine/base/RecordWords.h"

// Records inherit singly, so their fields have fixed places.
#pragma GCC diagnostic ignored "-Winvalid-offsetof"

#define RECORD(Name)                            \
  const RecordType& Name::DynamicType() const { \
    return Name::StaticType();                  \
  }                                             \
  VALUE_RECORD(Name)
#define DERIVED_RECORD(Name, Base)              \
  const RecordType& Name::DynamicType() const { \
    return Name::StaticType();                  \
  }                                             \
  RECORD_TABLE(Name, &Base::StaticType())
#define VALUE_RECORD(Name) RECORD_TABLE(Name, nullptr)
#define RECORD_TABLE(Name, base)         \
  const RecordType& Name::StaticType() { \
    using Self [[maybe_unused]] = Name;  \
    static const RecordType type(#Name, base, {
#define FIELD(name, ...) Field{#name, offsetof(Self, name), &FieldTypeOf<__VA_ARGS__>()},
#define FIELD_IS(name, first, ...) FIELD(name, __VA_ARGS__)
#define FIELD_NEW(name, ...) FIELD(name, __VA_ARGS__)
#define EMBEDDED(name, T) Field{#name, offsetof(Self, name), &InPlaceTypeOf<Ref<T>>()},
#define INLINE_TEXT(name, bytes) Field{#name, offsetof(Self, name), &InPlaceTypeOf<Text, bytes>()},
#define ITEM_OF(Owner, operation, T, field)
#define ITEMS_OF(Owner, operation, T, field, How)
#define MEMBER(...)
#define END_RECORD \
  });              \
  return type;     \
  }

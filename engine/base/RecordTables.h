// Before a list of records is read for its tables of fields, in one .cpp; see Record.h.
#include "engine/base/Record.h"

#pragma GCC diagnostic ignored \
    "-Winvalid-offsetof"  // records inherit singly, so their fields have fixed places

#undef RECORD
#undef DERIVED_RECORD
#undef VALUE_RECORD
#undef FIELD
#undef FIELD_IS
#undef ITEMS_OF
#undef END_RECORD

#define RECORD(Name)                     \
  const RecordType& Name::StaticType() { \
    using Self = Name;                   \
    static const RecordType type(#Name, nullptr, {
#define DERIVED_RECORD(Name, Base)       \
  const RecordType& Name::StaticType() { \
    using Self = Name;                   \
    static const RecordType type(#Name, &Base::StaticType(), {
#define VALUE_RECORD(Name) RECORD(Name)
#define FIELD(name, ...) Field{#name, offsetof(Self, name), &FieldTypeOf<__VA_ARGS__>()},
#define FIELD_IS(name, first, ...) FIELD(name, __VA_ARGS__)
#define ITEMS_OF(Owner, operation, T, field, How)
#define END_RECORD \
  });            \
  return type;     \
  }

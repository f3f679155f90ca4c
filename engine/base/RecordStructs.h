// Before a list of records is read for its structs; see Record.h. No include guard: each list starts afresh.
#include "engine/base/Record.h"

#undef RECORD
#undef DERIVED_RECORD
#undef VALUE_RECORD
#undef FIELD
#undef FIELD_IS
#undef ITEMS_OF
#undef END_RECORD

#define RECORD(Name)                       \
  struct Name : Record {                   \
    static const RecordType& StaticType(); \
    const RecordType& Type() const override { return StaticType(); }
#define DERIVED_RECORD(Name, Base)         \
  struct Name : Base {                     \
    static const RecordType& StaticType(); \
    const RecordType& Type() const override { return StaticType(); }
#define VALUE_RECORD(Name) \
  struct Name {            \
    static const RecordType& StaticType();
// FIELD(name, Type): the type last, since it may hold commas. FIELD_IS gives a first value.
#define FIELD(name, ...) __VA_ARGS__ name{};
#define FIELD_IS(name, first, ...) __VA_ARGS__ name = first;
// ITEMS_OF(Record, operation, T, field, How): an array of addresses as a list of copies, How being
// CopyUntilNull or CopySkippingNull.
#define ITEMS_OF(Owner, operation, T, field, How) List<Ref<T>> operation() const;
#define END_RECORD \
  }                \
  ;

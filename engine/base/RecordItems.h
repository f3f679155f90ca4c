// Before a list of records is read for their ITEMS_OF operations, in one .cpp; see Record.h.
#include "engine/base/Record.h"

#undef RECORD
#undef DERIVED_RECORD
#undef VALUE_RECORD
#undef FIELD
#undef FIELD_IS
#undef ITEMS_OF
#undef END_RECORD

#define RECORD(Name)
#define DERIVED_RECORD(Name, Base)
#define VALUE_RECORD(Name)
#define FIELD(name, ...)
#define FIELD_IS(name, first, ...)
#define ITEMS_OF(Owner, operation, T, field, How)                \
  List<Ref<T>> Owner::operation() const {                        \
    return How<T>(field.data(), static_cast<int>(field.size())); \
  }
#define END_RECORD

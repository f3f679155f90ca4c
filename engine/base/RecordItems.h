// Before a list of records is read for the bodies of ITEM_OF and ITEMS_OF, in one .cpp; see Record.h.
#include "engine/base/Record.h"
#include "engine/base/RecordWords.h"

#define RECORD(Name)
#define DERIVED_RECORD(Name, Base)
#define VALUE_RECORD(Name)
#define FIELD(name, ...)
#define FIELD_IS(name, first, ...)
#define FIELD_NEW(name, ...)
#define EMBEDDED(name, T)
#define INLINE_TEXT(name, bytes)
#define ITEM_OF(Owner, operation, T, field) \
  Ref<T> Owner::operation() const {         \
    return CopyNative<T>(field);            \
  }
#define ITEMS_OF(Owner, operation, T, field, How) \
  List<Ref<T>> Owner::operation() const {         \
    return How<T>(field);                         \
  }
#define MEMBER(...)
#define END_RECORD

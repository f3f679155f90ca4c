// Before a list of records is read only to declare them ahead; see Record.h.
#include "engine/base/RecordWords.h"

#define RECORD(Name) struct Name;
#define DERIVED_RECORD(Name, Base) struct Name;
#define VALUE_RECORD(Name) struct Name;
#define FIELD(name, ...)
#define FIELD_IS(name, first, ...)
#define FIELD_NEW(name, ...)
#define EMBEDDED(name, T)
#define INLINE_TEXT(name, bytes)
#define ITEM_OF(Owner, operation, T, field)
#define ITEMS_OF(Owner, operation, T, field, How)
#define MEMBER(...)
#define END_RECORD

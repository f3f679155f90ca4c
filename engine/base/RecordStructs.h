// Before a list of records is read for its structs; see Record.h. No include guard: each list starts afresh.
#include "engine/base/Record.h"
#include "engine/base/RecordWords.h"

#define RECORD(Name) DERIVED_RECORD(Name, Record)
#define DERIVED_RECORD(Name, Base)         \
  struct Name : Base {                     \
    static const RecordType& StaticType(); \
    const RecordType& DynamicType() const override;
#define VALUE_RECORD(Name) \
  struct Name {            \
    static const RecordType& StaticType();
// The type comes last, since it may hold commas.
#define FIELD(name, ...) __VA_ARGS__ name{};
#define FIELD_IS(name, first, ...) __VA_ARGS__ name = first;
#define FIELD_NEW(name, ...) __VA_ARGS__ name = record_detail::MakeNew<__VA_ARGS__>();
#define EMBEDDED(name, T) Ref<T> name = New<T>();
#define INLINE_TEXT(name, bytes) Text name;
#define ITEM_OF(Owner, operation, T, field) Ref<T> operation() const;
#define ITEMS_OF(Owner, operation, T, field, How) List<Ref<T>> operation() const;
#define MEMBER(...) __VA_ARGS__;
#define END_RECORD \
  }                \
  ;

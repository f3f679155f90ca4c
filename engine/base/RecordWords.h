// Forgets the last reading's meaning of the words that lists of records use.
#undef RECORD
#undef DERIVED_RECORD
#undef VALUE_RECORD
#undef FIELD
#undef FIELD_IS
#undef FIELD_NEW
#undef EMBEDDED
#undef INLINE_TEXT
#undef ITEM_OF
#undef ITEMS_OF
#undef MEMBER
#undef END_RECORD

// The configuration rows and figures of the native library, as lists by domain. Each line is a plain
// function, of its result, its name, its parameters and the native entry that answers it:
//
//   ROW(SCardData, getCardData, (int card_sid), getSCardData(card_sid))      a Ref<SCardData>
//   ROWS(SFateData, 100, getPetFateDatas, (int pet_sid), ...(slots))         a List of them, 100 at most
//   IDS(50, getItemListbyEffect, (std::uint8_t effect), ...(effect, slots))  a List<int>
//   VALUE(int, getUnitZhanLi, (int card_sid), getUnitZhanLi(Me(), card_sid)) what the entry gives
//
// Me() is the client's number there. Rows are copies of one's own, none when there is no such row; nothing is
// cached.
#undef ROW
#undef ROWS
#undef IDS
#undef VALUE

#define ROW(T, name, parameters, ...) Ref<T> name parameters;
#define ROWS(T, most, name, parameters, ...) List<Ref<T>> name parameters;
#define IDS(most, name, parameters, ...) List<int> name parameters;
#define VALUE(T, name, parameters, ...) T name parameters;

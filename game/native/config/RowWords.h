// Rows and figures that the client asks the native library under another name, in another order or in other
// terms than the entry has; what it asks as it stands is declared by Declare.h. Each line is a plain
// function, of its result, its name, its parameters and the entry that answers it:
//
//   ROW(SCardData, getCardData, (int card_sid), getSCardData(card_sid))         a Ref<SCardData>
//   ROWS(SFateData, 100, getPetFateDatas, (int pet_sid), ...(slots))            a List of them, 100 at most
//   IDS(100, getSkillList, (), getSkillList(Me(), slots))                       a List<int>
//   VALUE(bool, getTipsFlagNotHappened, (Text tip), ...(Me(), tip) == 0)        what is made of the answer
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

// Declares what the client asks the native library as it stands, of the list that ENTRIES names, as functions
// of GameClient:
//
//   Ref<SFateData> fate = getFateData(card, index, level);
//   int power = getUnitRankZhanLi(card, rank);
//
// Records are copies of one's own, none when there is no such row; nothing is cached. No include guard: each
// list is declared by a header of its own.
#include "abi/Types.h"

#define AddressOf Ref
#define ENTRY(...)
#define ANSWER(Result, name, ...) extern Result (&name)(__VA_ARGS__);
#define OWN_ANSWER ANSWER
#define ANSWERS(T, most, name, ...) extern List<T> (&name)(__VA_ARGS__);

namespace GameClient {
#include ENTRIES
}

#undef AddressOf
#undef ENTRY
#undef ANSWER
#undef OWN_ANSWER
#undef ANSWERS
#undef ENTRIES

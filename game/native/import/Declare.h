// Declares the entries of the list that ENTRIES names as functions of ClientImport:
//
//   int power = ClientImport::getUnitZhanLi(client, card);
//
// Each finds its native function by name at its first call. If the library has none, that call throws, and
// the next one looks again. Texts and addresses that come back belong to the native library: copy them at
// once. No include guard: each list is declared by a header of its own.
#include "abi/Types.h"

#define ENTRY(Result, name, ...) extern Result (&name)(__VA_ARGS__);
#include "abi/entries/words.inc"

namespace ClientImport {
#include ENTRIES
}

#undef ENTRY
#undef ANSWER
#undef OWN_ANSWER
#undef ANSWERS
#undef ENTRIES

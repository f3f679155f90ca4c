// What every entry answers until the offline game plays it: 0, and nothing is written. A function that is
// written elsewhere under the same name wins over the weak one here.
#include "abi/BattleRecords.h"
#include "abi/Native.h"

// The arguments are never looked at, so it doesn't matter here how they arrive.
#pragma GCC diagnostic ignored "-Wunused-parameter"
#pragma GCC diagnostic ignored "-Wmissing-declarations"

#define ENTRY(Result, name, ...)                                                          \
  extern "C" [[gnu::weak, gnu::visibility("default")]] Native<Result> name(__VA_ARGS__) { \
    return Native<Result>();                                                              \
  }
#include "abi/entries.inc"

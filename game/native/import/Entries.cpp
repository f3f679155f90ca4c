// Every entry of the native library as the client calls it.
#include "abi/BattleRecords.h"
#include "abi/LotteryRecords.h"
#include "abi/MinigameRecords.h"
#include "abi/Native.h"
#include "game/native/import/Library.h"

namespace {

template <const char* name, class Signature>
struct Entry;

template <const char* name, class R, class... P>
struct Entry<name, R(P...)> {
  // The static belongs to one name and signature, so each entry is looked up once. It is assigned
  // only after FindEntry returns; a throw leaves it null.
  static R Call(P... arguments) {
    static NativeFunction<R(P...)>* function = nullptr;
    if (!function) function = reinterpret_cast<decltype(function)>(ClientImport::FindEntry(name));
    return CallNative<R, P...>(function, arguments...);
  }
};

}  // namespace

namespace ClientImport {

// The reference binds to Call without any lookup, so a missing entry does no harm until someone
// calls it.
#define ENTRY(Result, name, ...)                \
  static constexpr char name##Symbol[] = #name; \
  Result (&name)(__VA_ARGS__) = Entry<name##Symbol, Result(__VA_ARGS__)>::Call;
#include "abi/entries.inc"

}  // namespace ClientImport

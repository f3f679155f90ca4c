/*
 * Connects functions of the client with the callback slots of the native library. A setter stores
 * the client's function in a static of its own Received type and hands the native library the
 * address of Receive. When the library calls that, the arguments are converted, the stored
 * function runs under Guarded, and a result goes back if there is one.
 */
#include "game/native/import/Callbacks.h"

#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroRecords.h"
#include "abi/MinigameRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "game/native/import/Library.h"

namespace {

// What the native library calls in place of the client's function.
template <const char* name, class Signature>
struct Received;

// The name makes a separate type for each callback, so callbacks with equal signatures don't share
// a handler.
template <const char* name, class R, class... P>
struct Received<name, R(P...)> {
  static inline ClientImport::Handler<R(P...)>* handler = nullptr;

  static Native<R> Receive(Native<P>... arguments) {
    if constexpr (std::is_void_v<R>) {
      Guarded(name, [&] { handler(FromNative<P>::Read(arguments)...); });
    } else {
      // This default value is the answer when the handler throws before giving one.
      R answer{};
      Guarded(name, [&] { answer = handler(FromNative<P>::Read(arguments)...); });
      return answer;
    }
  }
};

// The native entry takes one address of a function.
void Register(const char* entry, void* function) {
  reinterpret_cast<void (*)(void*)>(ClientImport::FindEntry(entry))(function);
}

}  // namespace

namespace ClientImport {

// The name needs a static array because a string literal can't be a template argument. The handler
// is stored before registration, so that a call arriving at once finds it.
#define CLIENT_FUNCTION(Result, name, setter, function, ...)                          \
  static constexpr char name##Name[] = #name;                                         \
  void setter(Handler<Result(__VA_ARGS__)>* handler) {                                \
    using Native = Received<name##Name, Result(__VA_ARGS__)>;                         \
    Native::handler = handler;                                                        \
    Register(#setter, handler ? reinterpret_cast<void*>(&Native::Receive) : nullptr); \
  }
#include "abi/callbacks.inc"

}  // namespace ClientImport

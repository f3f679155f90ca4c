// The functions of GameClientAdapter that aren't written yet. One that is written elsewhere wins over the
// weak one here.
#include "game/native/callbacks/Callbacks.h"

#pragma GCC diagnostic ignored "-Wunused-parameter"

namespace GameClientAdapter {

#define AGENT(Result, name, handler, ...)                                 \
  [[gnu::weak]] Result handler(__VA_ARGS__) {                             \
    return static_cast<Result>(NotBuilt("GameClientAdapter::" #handler)); \
  }
#define CALLBACK(name, handler, ...) AGENT(void, name, handler, __VA_ARGS__)
#include "abi/callbacks.inc"

}  // namespace GameClientAdapter

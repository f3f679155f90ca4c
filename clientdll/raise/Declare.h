// Declares the callbacks of the list that CALLBACKS names as functions of Raise. No include guard: each list
// is declared by a header of its own, so that a new callback rebuilds only who raises others of its list.
#include "clientdll/Raise.h"

#define AGENT(...)
#define CALLBACK(name, handler, ...) extern void (&name)(int client_id __VA_OPT__(, ) __VA_ARGS__);
#define RAISES CALLBACK
#define CHANGES CALLBACK
namespace Raise {
#include CALLBACKS
}  // namespace Raise

#undef AGENT
#undef CALLBACK
#undef RAISES
#undef CHANGES
#undef CALLBACKS

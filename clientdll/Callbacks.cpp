// The entries that register the client's functions. Each keeps the latest.
#include <map>
#include <string_view>

#include "clientdll/Raise.h"

namespace {

// Built at the first call, so a setter can run before this file's own statics would be ready.
std::map<std::string_view, void*>& Registered() {
  static std::map<std::string_view, void*> registered;
  return registered;
}

}  // namespace

void* registeredFunction(const char* name) {
  // A name that was never set gives null and leaves an entry behind, whose key only views the
  // caller's characters: they must live as long as the map.
  return Registered()[name];
}

#define CLIENT_FUNCTION(Result, name, setter, handler, ...)              \
  extern "C" [[gnu::visibility("default")]] void setter(void* function); \
  void setter(void* function) {                                          \
    Registered()[#name] = function;                                      \
  }
#include "abi/callbacks.inc"

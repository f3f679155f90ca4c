#include "clientdll/Luck.h"

#include <optional>

#include "clientdll/Exports.h"
#include "engine/base/OwnLuck.h"

namespace {

std::optional<std::uint32_t> asked;
OwnLuck luck;

}  // namespace

int gmSetFightRandSeed(int client_id) {
  asked = client_id;
  luck.Forget();
  return 0;
}

void BeginLuck(std::string_view of) {
  if (asked) luck.Begin(of, *asked);
}

#include "clientdll/Luck.h"

#include <map>
#include <numeric>
#include <optional>
#include <string>

#include "clientdll/Exports.h"
#include "engine/base/Numbers.h"

namespace {

std::optional<std::uint32_t> asked;
std::map<std::string, std::uint32_t, std::less<>> times;

}  // namespace

int gmSetFightRandSeed(int client_id) {
  asked = client_id;
  times.clear();
  return 0;
}

void BeginLuck(std::string_view of) {
  if (!asked) return;
  auto sum = [](std::uint32_t sum, char letter) { return sum * 31 + static_cast<unsigned char>(letter); };
  SeedRandom(std::accumulate(of.begin(), of.end(), *asked, sum) + times[std::string(of)]++);
}

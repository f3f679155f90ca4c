/*
 * Gives commands, battles and each Doing a luck that can be repeated once the client has set a
 * seed. Every new seed raises the run number, by which a Doing notices that its own luck has to
 * begin anew.
 */
#include "clientdll/Luck.h"

#include <algorithm>
#include <map>
#include <optional>

#include "clientdll/Exports.h"
#include "engine/base/Error.h"
#include "engine/base/OwnLuck.h"

namespace {

std::optional<std::uint32_t> asked;
int run = 0;
OwnLuck luck;

std::string NameOf(std::string_view file) {
  static std::map<std::string, int> count;
  std::string name(file.substr(std::min(file.rfind("clientdll/"), file.size())));
  return name + std::to_string(++count[name]);
}

}  // namespace

int gmSetFightRandSeed(int client_id) {
  asked = client_id;
  ++run;
  luck.Forget();
  return 0;
}

void BeginLuck(std::string_view of) {
  if (asked) luck.Begin(of, *asked);
}

Doing::Doing(void (*what)(Game& game), const std::source_location& where)
    : m_what(what), m_name(NameOf(where.file_name())) {}

void Doing::Do(Game& game) {
  DrawsFrom own(m_luck);
  // Begins at the first call after a seed; later calls in that run continue.
  if (std::exchange(m_run, run) != run) BeginLuck(m_name);
  Guarded("the offline game", [&] { m_what(game); });
}

/*
 * Counts down each Every separately for each game and runs it at zero; the list holds plain
 * pointers, so an Every must outlive all ticks.
 */
#include "clientdll/Every.h"

#include <map>
#include <vector>

#include "clientdll/Game.h"

namespace {

auto& All() {
  static auto* all = new std::vector<Every*>;
  return *all;
}

struct Waits : Shared {
  std::map<const Every*, double> left;  // seconds
};

During goOn(Moment::Tick, [](Game& game) {
  auto waits = game.Of<Waits>();
  for (Every* one : All()) {
    double& left = waits->left.try_emplace(one, one->seconds).first->second;
    if ((left -= game.Elapsed()) > 0) continue;
    // Starts again from the full interval: with 2 seconds, a frame that overshoots by 0.3 still
    // leaves 2, not 1.7.
    left = one->seconds;
    one->doing.Do(game);
  }
});

}  // namespace

Every::Every(double seconds, void (*what)(Game& game), const std::source_location& where)
    : seconds(seconds), doing(what, where) {
  All().push_back(this);
}

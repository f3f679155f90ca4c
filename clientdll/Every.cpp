#include "clientdll/Every.h"

#include <map>
#include <vector>

#include "clientdll/Game.h"

namespace {

auto& All() {
  static auto* all = new std::vector<const Every*>;
  return *all;
}

struct Waits : Shared {
  std::map<const Every*, double> left;  // seconds
};

During goOn(Moment::Tick, [](Game& game) {
  auto waits = game.Of<Waits>();
  for (const Every* one : All()) {
    double& left = waits->left.try_emplace(one, one->seconds).first->second;
    if ((left -= game.Elapsed()) > 0) continue;
    left = one->seconds;
    Guarded("the offline game", [&] { one->what(game); });
  }
});

}  // namespace

Every::Every(double seconds, void (*what)(Game& game)) : seconds(seconds), what(what) {
  All().push_back(this);
}

#include "clientdll/activities/common/Runs.h"

#include <vector>

namespace {

auto& AllSettlers() {
  static auto* all = new std::vector<std::function<void(Game&)>>;
  return *all;
}

// After the new day itself, on which goals are settled: some of them ask what the last run has seen.
During runsStart(Moment::NewProgram, [](Game& game) {
  for (const auto& settle : AllSettlers()) settle(game);
});

}  // namespace

void AskWithEachDay(std::function<void(Game& game)> settle) {
  AllSettlers().push_back(std::move(settle));
}

#include "game/core/AccountResets.h"

#include <vector>

#include "engine/base/Error.h"

namespace {

using Resets = std::vector<void (*)()>;

Resets& AtLogin() {
  static Resets resets;
  return resets;
}
Resets& AtChange() {
  static Resets resets;
  return resets;
}

// One that fails must not keep the others from forgetting.
void RunAll(const Resets& resets) {
  for (auto reset : resets) Guarded("a feature's reset", reset);
}

}  // namespace

AtReLogin::AtReLogin(void (*reset)()) {
  AtLogin().push_back(reset);
}
void AtReLogin::Run() {
  RunAll(AtLogin());
}
AtServerChange::AtServerChange(void (*reset)()) {
  AtChange().push_back(reset);
}
void AtServerChange::Run() {
  RunAll(AtChange());
}

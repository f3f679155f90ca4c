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

// One that fails must not keep the others from forgetting. One may ask for what nobody has asked for before,
// which adds that one's reset to the list.
void RunAll(const Resets& resets) {
  for (std::size_t i = 0; i < resets.size(); ++i) Guarded("a feature's reset", resets[i]);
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

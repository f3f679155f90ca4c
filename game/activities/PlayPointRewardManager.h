// Rewards for stamina spent.
#pragma once

#include "engine/base/Ref.h"

// A single shared object, built when Instance is first called, so that nothing is allocated before
// it is needed.
class PlayPointRewardManager : public Shared {
 public:
  static Ref<PlayPointRewardManager> Instance() {
    static auto* instance = new Ref<PlayPointRewardManager>(New<PlayPointRewardManager>());
    return *instance;
  }
  void TimeUpdate() { NotBuilt("PlayPointRewardManager::TimeUpdate"); }
};

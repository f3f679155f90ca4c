// The activity that gives stages more attempts.
#pragma once

#include "engine/base/Ref.h"

// Hands out one shared instance, made on the first call of getInstance. It has no fields of its
// own, so no call here depends on an earlier one.
class AddChallengCountManager : public Shared {
 public:
  static Ref<AddChallengCountManager> getInstance() {
    static auto* instance = new Ref<AddChallengCountManager>(New<AddChallengCountManager>());
    return *instance;
  }
  void UpdateSys(double /*time*/) { NotBuilt("AddChallengCountManager::UpdateSys"); }
  void DestroySys() { NotBuilt("AddChallengCountManager::DestroySys"); }
  bool haveReward() { return NotBuilt("AddChallengCountManager::haveReward"); }
};

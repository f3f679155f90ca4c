// Rewards for recharging.
#pragma once

#include "engine/base/Ref.h"

// Hands out one shared instance through Instance, made on the first call and kept until the
// process ends.
class ChargeRewardManager : public Shared {
 public:
  static Ref<ChargeRewardManager> Instance() {
    static auto* instance = new Ref<ChargeRewardManager>(New<ChargeRewardManager>());
    return *instance;
  }
  void TimeUpdate() { NotBuilt("ChargeRewardManager::TimeUpdate"); }
};

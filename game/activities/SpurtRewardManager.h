// Rewards for a sprint in levels.
#pragma once

#include "engine/base/Ref.h"

// Gives callers one shared object, made by the first Instance call and kept for the whole run.
class SpurtRewardManager : public Shared {
 public:
  static Ref<SpurtRewardManager> Instance() {
    static auto* instance = new Ref<SpurtRewardManager>(New<SpurtRewardManager>());
    return *instance;
  }
  void TimeUpdate() { NotBuilt("SpurtRewardManager::TimeUpdate"); }
};

// Part of what was spent, back.
#pragma once

#include "engine/base/Ref.h"

// Hands out one shared instance through Instance, made on the first call and kept until the
// process ends.
class CostReturnManager : public Shared {
 public:
  static Ref<CostReturnManager> Instance() {
    static auto* instance = new Ref<CostReturnManager>(New<CostReturnManager>());
    return *instance;
  }
  void TimeUpdate() { NotBuilt("CostReturnManager::TimeUpdate"); }
};

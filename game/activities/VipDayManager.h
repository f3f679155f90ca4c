// The day of the VIPs.
#pragma once

#include "engine/base/Ref.h"

// Gives callers one shared object, created by the first Instance call and kept until the process
// ends.
class VipDayManager : public Shared {
 public:
  static Ref<VipDayManager> Instance() {
    static auto* instance = new Ref<VipDayManager>(New<VipDayManager>());
    return *instance;
  }
  void TimeUpdate() { NotBuilt("VipDayManager::TimeUpdate"); }
};

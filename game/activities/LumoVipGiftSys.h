// Gifts for the messenger's VIPs.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

// One object serves all callers; GetInstance builds it when first called, and it stays for the
// whole process.
class LumoVipGiftSys : public Shared {
 public:
  static Ref<LumoVipGiftSys> GetInstance() {
    static auto* instance = new Ref<LumoVipGiftSys>(New<LumoVipGiftSys>());
    return *instance;
  }
  void EnterSys() { StillToCome("LumoVipGiftSys::EnterSys"); }
};

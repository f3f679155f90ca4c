// The gift for the first recharge.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

class FirstChargeSysManager : public Shared {
 public:
  static Ref<FirstChargeSysManager> getInstance() {
    static auto* instance = new Ref<FirstChargeSysManager>(New<FirstChargeSysManager>());
    return *instance;
  }
  bool CheckShowRedTips() { return NotBuilt("FirstChargeSysManager::CheckShowRedTips"); }
  void destroy() { NotBuilt("FirstChargeSysManager::destroy"); }
  void show() { StillToCome("FirstChargeSysManager::show"); }
  bool FirstChangeHotUpdate() {
    return NotBuilt("FirstChargeSysManager::FirstChangeHotUpdate");
  }  // true: its open screen was built anew
};

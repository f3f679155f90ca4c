// The store of many things.
#pragma once

#include "abi/ActivityEnums.h"
#include "engine/base/Ref.h"

class VarietyStoreMgr : public Shared {
 public:
  static Ref<VarietyStoreMgr> getInstance() {
    static auto* instance = new Ref<VarietyStoreMgr>(New<VarietyStoreMgr>());
    return *instance;
  }
  static bool Opened(GameClient::ActivityType /*type*/) { return NotBuilt("VarietyStoreMgr::Opened"); }
  void UpdateSys(double /*time*/) { NotBuilt("VarietyStoreMgr::UpdateSys"); }
};

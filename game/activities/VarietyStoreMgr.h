// The store of many things.
#pragma once

#include "engine/base/Ref.h"

class VarietyStoreMgr : public Shared {
 public:
  static Ref<VarietyStoreMgr> getInstance() {
    static auto* instance = new Ref<VarietyStoreMgr>(New<VarietyStoreMgr>());
    return *instance;
  }
  void UpdateSys(double /*time*/) { NotBuilt("VarietyStoreMgr::UpdateSys"); }
};

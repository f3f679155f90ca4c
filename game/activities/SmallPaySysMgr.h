// Small offers.
#pragma once

#include "engine/base/Ref.h"

// Gives callers one shared object, created by the first GetInstance call and never released.
class SmallPaySysMgr : public Shared {
 public:
  static Ref<SmallPaySysMgr> GetInstance() {
    static auto* instance = new Ref<SmallPaySysMgr>(New<SmallPaySysMgr>());
    return *instance;
  }
  void UpdateSys(double /*time*/) { NotBuilt("SmallPaySysMgr::UpdateSys"); }
};

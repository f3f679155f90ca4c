// The activity that doubles what stages drop.
#pragma once

#include "engine/base/Ref.h"

class DoubleRevenueSys : public Shared {
 public:
  static Ref<DoubleRevenueSys> GetInstance() {
    static auto* instance = new Ref<DoubleRevenueSys>(New<DoubleRevenueSys>());
    return *instance;
  }
  void UpdateSys(double /*time*/) { NotBuilt("DoubleRevenueSys::UpdateSys"); }
  int sysType = 0;  // what it covers now; 0 for nothing
};

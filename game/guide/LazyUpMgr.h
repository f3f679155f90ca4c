// Reminds the player of growth that is left lying.
#pragma once

#include "engine/base/Ref.h"

class LazyUpMgr : public Shared {
 public:
  static Ref<LazyUpMgr> GetInstance() {
    static auto* instance = new Ref<LazyUpMgr>(New<LazyUpMgr>());
    return *instance;
  }
  void UpdateSys(double /*time*/) { NotBuilt("LazyUpMgr::UpdateSys"); }
  void DestoryRes() { NotBuilt("LazyUpMgr::DestoryRes"); }
};

// The ranking of collected items.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

class CollectionItemActivitySys : public Shared {
 public:
  static Ref<CollectionItemActivitySys> GetInstance() {
    static auto* instance = new Ref<CollectionItemActivitySys>(New<CollectionItemActivitySys>());
    return *instance;
  }
  void Show() { StillToCome("CollectionItemActivitySys::Show"); }
  void UpdateSys(double /*time*/) { NotBuilt("CollectionItemActivitySys::UpdateSys"); }
  void DestroySelf() { NotBuilt("CollectionItemActivitySys::DestroySelf"); }
  bool HotUpdate() {
    return NotBuilt("CollectionItemActivitySys::HotUpdate");
  }  // true: its open screen was built anew
  bool isShow = false;
};

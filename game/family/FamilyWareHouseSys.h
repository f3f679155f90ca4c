// The family's warehouse, to which its members donate.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

class FamilyWareHouseSys : public Shared {
 public:
  static Ref<FamilyWareHouseSys> GetInstance() {
    // The Ref itself is allocated and never deleted, so the one instance stays alive through the
    // destruction of statics at exit.
    static auto* instance = new Ref<FamilyWareHouseSys>(New<FamilyWareHouseSys>());
    return *instance;
  }
  void Destroy() { NotBuilt("FamilyWareHouseSys::Destroy"); }
  void Enter() { StillToCome("FamilyWareHouseSys::Enter"); }
};

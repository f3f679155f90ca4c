// All families: to browse, to join, to found one.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

class FamilyListSys : public Shared {
 public:
  static Ref<FamilyListSys> GetInstance() {
    static auto* instance = new Ref<FamilyListSys>(New<FamilyListSys>());
    return *instance;
  }
  void DestroySys() { NotBuilt("FamilyListSys::DestroySys"); }
  void SetActive(bool /*active*/, int /*sys*/) { StillToCome("FamilyListSys::SetActive"); }
};

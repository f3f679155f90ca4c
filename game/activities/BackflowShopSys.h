// The shop for players who have come back.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

class BackflowShopSys : public Shared {
 public:
  static Ref<BackflowShopSys> GetIns() {
    static auto* instance = new Ref<BackflowShopSys>(New<BackflowShopSys>());
    return *instance;
  }
  void OpenUI() { StillToCome("BackflowShopSys::OpenUI"); }
};

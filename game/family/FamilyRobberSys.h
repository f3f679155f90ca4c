// Robbers who break into the family hall.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "game/core/StillToCome.h"

class FamilyRobberSys : public Shared {
 public:
  static Ref<FamilyRobberSys> getinstance() {
    static auto* instance = new Ref<FamilyRobberSys>(New<FamilyRobberSys>());
    return *instance;
  }
  void Enter(bool /*onlyEnter*/) { NotBuilt("FamilyRobberSys::Enter"); }
  void ExitSys() { NotBuilt("FamilyRobberSys::ExitSys"); }
  void OnTriggerRobber(Text /*name*/) { StillToCome("FamilyRobberSys::OnTriggerRobber"); }
  bool m_isOnlyEnter = false;  // the hall was entered, the event not yet
};

// The family's blessing: its statue, and the treasure that appears around it.
#pragma once

#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "game/core/StillToCome.h"

struct GodBlessBaseData : Shared {
  int WashCount = 0, FixCount = 0, GlobCount = 0;
};

class FamilyGodBlessSys : public Shared {
 public:
  static Ref<FamilyGodBlessSys> GetInstance() {
    static auto* instance = new Ref<FamilyGodBlessSys>(New<FamilyGodBlessSys>());
    return *instance;
  }
  void Enter() { NotBuilt("FamilyGodBlessSys::Enter"); }
  void ExitSys() { NotBuilt("FamilyGodBlessSys::ExitSys"); }
  void OnTriggerBox(Text /*name*/) { StillToCome("FamilyGodBlessSys::OnTriggerBox"); }
  void onClickHandleBtn(int /*kind*/) { StillToCome("FamilyGodBlessSys::onClickHandleBtn"); }
  Ref<GodBlessBaseData> GetBaseData() {
    return NotBuilt("FamilyGodBlessSys::GetBaseData");
  }  // none before the first answer
};

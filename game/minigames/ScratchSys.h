// Scratch cards.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

// Gives out one shared object for the scratch cards, made on first use; Enter goes to StillToCome,
// and the checks, the update and the exit go to NotBuilt.
class ScratchSys : public Shared {
 public:
  static Ref<ScratchSys> GetInstance() {
    static auto* instance = new Ref<ScratchSys>(New<ScratchSys>());
    return *instance;
  }
  bool CheckSysStateOpen() { return NotBuilt("ScratchSys::CheckSysStateOpen"); }
  bool CheckRedPoint() { return NotBuilt("ScratchSys::CheckRedPoint"); }
  void Enter() { StillToCome("ScratchSys::Enter"); }
  void UpdateSys() { NotBuilt("ScratchSys::UpdateSys"); }
  void ExitSys() { NotBuilt("ScratchSys::ExitSys"); }
};

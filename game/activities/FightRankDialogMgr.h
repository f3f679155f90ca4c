// The race for the greatest power.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

class FightRankDialogMgr : public Shared {
 public:
  static Ref<FightRankDialogMgr> GetInstance() {
    static auto* instance = new Ref<FightRankDialogMgr>(New<FightRankDialogMgr>());
    return *instance;
  }
  void Show() { StillToCome("FightRankDialogMgr::Show"); }
  bool CheckShowRedTips() { return NotBuilt("FightRankDialogMgr::CheckShowRedTips"); }
  void UpdateSys(double /*time*/) { NotBuilt("FightRankDialogMgr::UpdateSys"); }
  bool FileHotUpdate() {
    return NotBuilt("FightRankDialogMgr::FileHotUpdate");
  }  // true: its open screen was built anew
  bool isOver = false;
};

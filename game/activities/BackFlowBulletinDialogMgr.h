// Welcomes players who come back.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

// Hands out one shared instance, made on first use. The checks for the button and the red tips
// take their answers from NotBuilt, while Show goes through StillToCome; no fields are kept
// between calls.
class BackFlowBulletinDialogMgr : public Shared {
 public:
  static Ref<BackFlowBulletinDialogMgr> GetInstance() {
    static auto* instance = new Ref<BackFlowBulletinDialogMgr>(New<BackFlowBulletinDialogMgr>());
    return *instance;
  }
  bool ShowBtn() { return NotBuilt("BackFlowBulletinDialogMgr::ShowBtn"); }
  bool ShowRedTips() { return NotBuilt("BackFlowBulletinDialogMgr::ShowRedTips"); }
  void Show() { StillToCome("BackFlowBulletinDialogMgr::Show"); }
  void DesRes() { NotBuilt("BackFlowBulletinDialogMgr::DesRes"); }
};

// The activity stages.
#pragma once

#include "game/core/UnbuiltSys.h"
#include "game/pve/ActivitySceneSysPara.h"

// Registers the activity stages under their subsystem id; the red-dot query ignores its argument
// and goes to NotBuilt.
class ActivitySceneSys : public UnbuiltSys {
 public:
  ActivitySceneSys() : UnbuiltSys(ESubSys::ActivityScene) {}
  static bool CheckShowRedTips(ActivitySceneType) { return NotBuilt("ActivitySceneSys::CheckShowRedTips"); }
};

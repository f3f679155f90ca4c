// The war over the towns.
#pragma once

#include "game/core/UnbuiltSys.h"

class FamilyBigWarSys : public UnbuiltSys {
 public:
  explicit FamilyBigWarSys(ESubSys subSysType = ESubSys::FamilyBigWarSys) : UnbuiltSys(subSysType) {}

  static void SetSceneClickRange(int /*range*/) { NotBuilt("FamilyBigWarSys::SetSceneClickRange"); }
  static inline bool LockBattleReplay = false;  // till the battle that is shown again has ended
};

// The farm.
#pragma once

#include "game/core/UnbuiltSys.h"

// Ties UnbuiltSys to ESubSys::Farm; the red tip check answers through NotBuilt.
class FarmSys : public UnbuiltSys {
 public:
  FarmSys() : UnbuiltSys(ESubSys::Farm) {}
  static bool CheckRedTips() { return NotBuilt("FarmSys::CheckRedTips"); }
};

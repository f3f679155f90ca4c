// The recharge store.
#pragma once

#include "game/core/UnbuiltSys.h"

// Tells its base which subsystem it is; the check for red tips is static and needs no instance.
class ChargeSys : public UnbuiltSys {
 public:
  ChargeSys() : UnbuiltSys(ESubSys::ChargeSys) {}
  static bool ChekShowRedTips() { return NotBuilt("ChargeSys::ChekShowRedTips"); }
};

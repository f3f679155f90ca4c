// The famous generals.
#pragma once

#include "game/core/UnbuiltSys.h"

// Identifies itself as ESubSys::General; the red dot check needs no instance.
class GeneralSys : public UnbuiltSys {
 public:
  GeneralSys() : UnbuiltSys(ESubSys::General) {}
  static bool ChekShowRedTips() { return NotBuilt("GeneralSys::ChekShowRedTips"); }
};

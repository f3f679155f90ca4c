// The slot machine.
#pragma once

#include "game/core/UnbuiltSys.h"

// Ties UnbuiltSys to ESubSys::Slots; the red tip check answers through NotBuilt.
class SlotsSys : public UnbuiltSys {
 public:
  SlotsSys() : UnbuiltSys(ESubSys::Slots) {}
  static bool ChekShowRedTips() { return NotBuilt("SlotsSys::ChekShowRedTips"); }
};

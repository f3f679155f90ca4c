// The inventory.
#pragma once

#include "game/core/UnbuiltSys.h"

// Goes by ESubSys::BAG in the base class and keeps no state itself.
class BagSystem : public UnbuiltSys {
 public:
  BagSystem() : UnbuiltSys(ESubSys::BAG) {}
  static bool CheckShowRedTips() { return NotBuilt("BagSystem::CheckShowRedTips"); }
};

// The mines.
#pragma once

#include "game/core/UnbuiltSys.h"

class MineSys : public UnbuiltSys {
 public:
  // Takes no arguments: the base gets this system's ESubSys value from here.
  MineSys() : UnbuiltSys(ESubSys::MineSys) {}
  static bool CheckShowRedTips() { return NotBuilt("MineSys::CheckShowRedTips"); }
};

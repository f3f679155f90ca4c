// The mystery valley.
#pragma once

#include "game/core/UnbuiltSys.h"

class MysteryValleySys : public UnbuiltSys {
 public:
  MysteryValleySys() : UnbuiltSys(ESubSys::MysteryValley) {}

  // The battle being prepared; 0 for none.
  static int RequestSceneID() { return NotBuilt("MysteryValleySys::RequestSceneID"); }
  static int RequestNodeID() { return NotBuilt("MysteryValleySys::RequestNodeID"); }
  static bool CheckShowRedTips() { return NotBuilt("MysteryValleySys::CheckShowRedTips"); }
};

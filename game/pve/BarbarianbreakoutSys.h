// The barbarian breakout.
#pragma once

#include "game/core/UnbuiltSys.h"

class BarbarianbreakoutSys : public UnbuiltSys {
 public:
  BarbarianbreakoutSys() : UnbuiltSys(ESubSys::Barbarianbreakout) {}
  static bool CheckRodPoint() { return NotBuilt("BarbarianbreakoutSys::CheckRodPoint"); }

  static inline bool isSouthReplay = false;  // the battle is one shown again
};

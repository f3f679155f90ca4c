// The cross-server tournament.
#pragma once

#include "game/core/UnbuiltSys.h"

class ConquerSys : public UnbuiltSys {
 public:
  ConquerSys() : UnbuiltSys(ESubSys::Conquer) {}
  static bool CheckShowRedTips() { return NotBuilt("ConquerSys::CheckShowRedTips"); }

  static inline bool bConquerField = false;  // the battle is one of the tournament
};

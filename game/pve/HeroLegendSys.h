// The legends of the heroes.
#pragma once

#include "game/core/UnbuiltSys.h"

class HeroLegendSys : public UnbuiltSys {
 public:
  HeroLegendSys() : UnbuiltSys(ESubSys::HeroFieldSys) {}
  static bool ChekShowRedTips() { return NotBuilt("HeroLegendSys::ChekShowRedTips"); }
};

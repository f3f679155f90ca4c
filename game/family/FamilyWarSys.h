// The family tower war.
#pragma once

#include "game/core/UnbuiltSys.h"

class FamilyWarSys : public UnbuiltSys {
 public:
  FamilyWarSys() : UnbuiltSys(ESubSys::FamilyWar) {}

  // What is left of a hero's health, 0 to 1.
  float GetCardHp(int /*cardId*/) const {
    NotBuilt("FamilyWarSys::GetCardHp");
    return 1;
  }
};

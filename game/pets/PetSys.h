// Pets.
#pragma once

#include "game/core/UnbuiltSys.h"

class PetSys : public UnbuiltSys {
 public:
  // Hands the base ESubSys::Pet, the same id that PetSysPara carries.
  PetSys() : UnbuiltSys(ESubSys::Pet) {}
  static bool CheckShowRedTips() { return NotBuilt("PetSys::CheckShowRedTips"); }
};

// The family tower war.
#pragma once

#include "game/core/UnbuiltSys.h"

class FamilyWarSys : public UnbuiltSys {
 public:
  FamilyWarSys() : UnbuiltSys(ESubSys::FamilyWar) {}
};

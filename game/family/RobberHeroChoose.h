// The choice of heroes against the family's robbers.
#pragma once

#include "game/core/UnbuiltSys.h"

class RobberHeroChoose : public UnbuiltSys {
 public:
  RobberHeroChoose() : UnbuiltSys(ESubSys::RobberHeroChooseSys) {}
};

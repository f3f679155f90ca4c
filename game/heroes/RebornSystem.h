// The rebirth of heroes.
#pragma once

#include "game/core/UnbuiltSys.h"

class RebornSystem : public UnbuiltSys {
 public:
  RebornSystem() : UnbuiltSys(ESubSys::Reborn) {}
};

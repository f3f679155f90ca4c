// The debate duel.
#pragma once

#include "game/core/UnbuiltSys.h"

class SwearingPkSys : public UnbuiltSys {
 public:
  SwearingPkSys() : UnbuiltSys(ESubSys::SwearingPkSys) {}
};

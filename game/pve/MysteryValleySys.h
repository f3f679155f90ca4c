// The mystery valley.
#pragma once

#include "game/core/UnbuiltSys.h"

class MysteryValleySys : public UnbuiltSys {
 public:
  MysteryValleySys() : UnbuiltSys(ESubSys::MysteryValley) {}
};

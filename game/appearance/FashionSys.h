// The fashion of player and heroes.
#pragma once

#include "game/core/UnbuiltSys.h"

class FashionSys : public UnbuiltSys {
 public:
  FashionSys() : UnbuiltSys(ESubSys::FashionSys) {}
};

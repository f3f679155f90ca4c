// The cross-server tournament.
#pragma once

#include "game/core/UnbuiltSys.h"

class ConquerSys : public UnbuiltSys {
 public:
  ConquerSys() : UnbuiltSys(ESubSys::Conquer) {}
};

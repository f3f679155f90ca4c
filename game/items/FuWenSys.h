// Runes.
#pragma once

#include "game/core/UnbuiltSys.h"

class FuWenSys : public UnbuiltSys {
 public:
  FuWenSys() : UnbuiltSys(ESubSys::Rune) {}
};

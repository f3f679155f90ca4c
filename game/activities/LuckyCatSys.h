// The lucky cat.
#pragma once

#include "game/core/UnbuiltSys.h"

class LuckyCatSys : public UnbuiltSys {
 public:
  LuckyCatSys() : UnbuiltSys(ESubSys::LuckyCat) {}
};

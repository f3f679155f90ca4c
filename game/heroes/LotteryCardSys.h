// The drawing of heroes.
#pragma once

#include "game/core/UnbuiltSys.h"

class LotteryCardSys : public UnbuiltSys {
 public:
  LotteryCardSys() : UnbuiltSys(ESubSys::LotteryCardSys) {}
};

// The chests.
#pragma once

#include "game/core/UnbuiltSys.h"

// Gives its base the id ESubSys::LotteryBoxSys; the red tip needs no object.
class LotteryBoxSys : public UnbuiltSys {
 public:
  LotteryBoxSys() : UnbuiltSys(ESubSys::LotteryBoxSys) {}
  static bool CheckShowRedTips() { return NotBuilt("LotteryBoxSys::CheckShowRedTips"); }
};

// The drawing of heroes.
#pragma once

#include "game/core/UnbuiltSys.h"

class LotteryCardSys : public UnbuiltSys {
 public:
  LotteryCardSys() : UnbuiltSys(ESubSys::LotteryCardSys) {}
  static bool CheckShowRedTips() { return NotBuilt("LotteryCardSys::CheckShowRedTips"); }
  bool HotUpdate() { return NotBuilt("LotteryCardSys::HotUpdate"); }  // true: it was open and asked anew
};

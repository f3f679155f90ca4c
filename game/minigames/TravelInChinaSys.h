// The dice board game.
#pragma once

#include "game/core/UnbuiltSys.h"

class TravelInChinaSys : public UnbuiltSys {
 public:
  TravelInChinaSys() : UnbuiltSys(ESubSys::TravelChina) {}
  // The registered system; its first request asks the server for its state.
  static Ref<TravelInChinaSys> GetInstance() { return NotBuilt("TravelInChinaSys::GetInstance"); }
  bool IsRed() { return NotBuilt("TravelInChinaSys::IsRed"); }
};

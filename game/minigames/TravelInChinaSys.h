// The dice board game.
#pragma once

#include "game/core/UnbuiltSys.h"

class TravelInChinaSys : public UnbuiltSys {
 public:
  TravelInChinaSys() : UnbuiltSys(ESubSys::TravelChina) {}
};

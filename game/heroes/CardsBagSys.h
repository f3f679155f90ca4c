// The owned heroes.
#pragma once

#include "game/core/UnbuiltSys.h"

class CardsBagSys : public UnbuiltSys {
 public:
  CardsBagSys() : UnbuiltSys(ESubSys::CARDSBAG) {}
};

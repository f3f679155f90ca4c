// One hero: equipment, skills, growth.
#pragma once

#include "game/core/UnbuiltSys.h"

class CardInfoSystem : public UnbuiltSys {
 public:
  CardInfoSystem() : UnbuiltSys(ESubSys::CARDINFO) {}
};

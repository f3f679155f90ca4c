// The player's own looks and growth.
#pragma once

#include "game/core/UnbuiltSys.h"

class PlayerSys : public UnbuiltSys {
 public:
  PlayerSys() : UnbuiltSys(ESubSys::PlayerSystem) {}
};

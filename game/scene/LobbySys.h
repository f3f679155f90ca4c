// The lobby, from which everything else is reached.
#pragma once

#include "game/core/UnbuiltSys.h"

class LobbySys : public UnbuiltSys {
 public:
  LobbySys() : UnbuiltSys(ESubSys::LOBBY) {}

  static void SetHasReceiveResetRealNameFlag(bool /*receive*/) {
    NotBuilt("LobbySys::SetHasReceiveResetRealNameFlag");
  }
};

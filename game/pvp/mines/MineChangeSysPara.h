// MineChangeSysPara: the request for the mines.
#pragma once

#include "game/core/ChangeSysPara.h"

struct MineChangeSysPara : ChangeSysPara {
  explicit MineChangeSysPara(ESubSys target) : ChangeSysPara(target) {}

  bool confirmBattle = false;  // the line-up that defends the mine was confirmed
};

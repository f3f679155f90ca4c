// MineChangeSysPara: the request for the mines.
#pragma once

#include "game/core/ChangeSysPara.h"

struct MineChangeSysPara : ChangeSysPara {
  explicit MineChangeSysPara(ESubSys target) : ChangeSysPara(target) {}

  Text command = "";  // that follows, since the line-up for it was confirmed
};

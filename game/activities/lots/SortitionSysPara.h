// SortitionSysPara: the request for drawing lots.
#pragma once

#include "game/core/ChangeSysPara.h"

struct SortitionSysPara : ChangeSysPara {
  SortitionSysPara() : ChangeSysPara(true, ESubSys::Sortition) {}
};

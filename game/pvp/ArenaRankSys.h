// The ranked arena.
#pragma once

#include "game/core/UnbuiltSys.h"

class ArenaRankSys : public UnbuiltSys {
 public:
  ArenaRankSys() : UnbuiltSys(ESubSys::Arena) {}
};

// The player's place in a ranking after a battle.
#pragma once

#include "engine/base/Ref.h"

struct RankResultInfo : Shared {
  int RankNo = 0, RankChangeNo = 0;
  int RankPoint = 0, ChangePoint = 0;
};

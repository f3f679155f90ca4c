// The rankings.
#pragma once

#include "game/core/UnbuiltSys.h"

class RankingListSys : public UnbuiltSys {
 public:
  RankingListSys() : UnbuiltSys(ESubSys::RanklingList) {}
};

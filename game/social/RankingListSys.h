// The rankings.
#pragma once

#include "abi/CompetitionEnums.h"
#include "game/core/StillToCome.h"
#include "game/core/UnbuiltSys.h"

// Gives its base the id ESubSys::RanklingList; InitUI and DestroyUI ignore their arguments and
// merely call StillToCome and NotBuilt.
class RankingListSys : public UnbuiltSys {
 public:
  RankingListSys() : UnbuiltSys(ESubSys::RanklingList) {}
  void InitUI(GameClient::EBillBoardType, bool /*sysEnter*/) { StillToCome("RankingListSys::InitUI"); }
  void DestroyUI(bool /*sysExit*/) { NotBuilt("RankingListSys::DestroyUI"); }
};

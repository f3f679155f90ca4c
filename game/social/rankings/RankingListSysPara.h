// RankingListSysPara: the request for the rankings, on one of their boards.
#pragma once

#include "abi/CompetitionEnums.h"
#include "game/core/ChangeSysPara.h"

struct RankingListSysPara : ChangeSysPara {
  explicit RankingListSysPara(GameClient::EBillBoardType billBoardType = GameClient::EBillBoardType_Challege)
      : ChangeSysPara(true, ESubSys::RanklingList), m_billBoardType(billBoardType) {}

  GameClient::EBillBoardType m_billBoardType;
};

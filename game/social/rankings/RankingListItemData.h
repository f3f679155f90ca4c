// RankingListItemData: a row of a ranking board.
#pragma once

#include "abi/CompetitionEnums.h"
#include "game/social/players/PlayerFigure.h"

struct RankingListItemData : Shared {
  std::int64_t m_ID = 0;
  int m_level = 0;  // on family boards the family's
  Text m_name = "";
  int m_score = 0, m_score2 = -1;  // -1: there is no second value
  int m_ranking = 0;               // below 1: none
  Text family_name = "", family_leadName = "", familyDesc = "";
  int family_fight = 0;
  int rankingType = 0;  // the board
  bool isNull = false;  // `desc` stands in place of the values
  Text desc = "";
  Ref<PlayerModelInfoData> modelData;  // of the first one
  Ref<struct LobbyPlayerInfo> player;  // whose card a touch opens; none on family boards

  bool IsFamily() const {
    return rankingType == GameClient::EBillBoardType_Family ||
           rankingType == GameClient::EBillBoardType_SouthFamily;
  }
};

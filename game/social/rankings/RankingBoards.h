// The boards of the rankings: their tabs, how they are asked for, and where the player's own place stands.
#pragma once

#include "abi/PlayerRecords.h"

struct RankingBoard {
  int type;
  const char* bar;                        // the row of tabs
  const char* tab;                        // "" for none
  const char* request;                    // "" when it can't be asked for
  int valueText;                          // above the values
  int GameClient::SUserPlayer::*ownRank;  // null: told otherwise
  int unlockedBy;                         // an ELimitSystemType, or 0
};

const std::vector<RankingBoard>& RankingBoards();
const RankingBoard& BoardOf(int type);  // the arena's for an unknown one

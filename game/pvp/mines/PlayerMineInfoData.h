// PlayerMineInfoData: a miner, as the mine shows and describes one.
#pragma once

#include "abi/CompetitionEnums.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"

struct PlayerMineInfoData : LobbyPlayerInfo {
  int infoId = 0;
  int minePos = 0;  // of the miner's point; -1 for none
  int imageIndex = 0;
  GameClient::EMineralType mineralType = GameClient::EMineralType_None;
  std::uint8_t robbedTimes = 0;
  std::int64_t beginTime = 0;  // of mining, in the server's seconds
  float resourceCount = 0;
  int challangeCost = 0;
  bool m_canFight = true;
};

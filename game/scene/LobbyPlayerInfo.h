// How a player appears in a shared scene: who it is, what is worn, what it is doing.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Math.h"

struct PetCharacterInfo;
namespace GameClient {
struct SCardDisplayInfo;
}

enum class PlayerStateEnum { InScene = 0, InFight = 1, InFamily = 3 };

struct LobbyPlayerInfo : Shared {
  Text m_playerName;
  int m_playerID = 0, m_playerLv = 0, m_playerPower = 0;
  int m_playerType = 1;  // profession
  std::uint8_t showFashion = 0;
  int wingId = 0, fashionId = 0;
  std::uint8_t hairPlantId = 0, bodyPlantId = 0;
  int customHairColor = 0, customBodyColor = 0;
  int relationValue = 0;
  PlayerStateEnum state = PlayerStateEnum::InScene;
  int m_vipLevel = 0;
  Vec3 startPos;
  int familyId = 0;
  Text faminlyName;
  int headIconId = 0;
  int m_ability = -1;
  int m_initPosIndex = 0;  // of the scene's path nodes
  Text titleName = "";
  std::int64_t m_dbPlayerID = 0;
  bool m_isFight = false;
  List<Ref<GameClient::SCardDisplayInfo>> m_displayInfoList;
  int m_MineStatus = 0;
  Ref<PetCharacterInfo> m_petCharacterInfo;  // none without a pet
};

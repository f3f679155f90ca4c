// LobbyPlayerInfo: how a player appears in a shared scene: who it is, what is worn, what it is doing. Avatars
// are built from it, and lists, chat and rankings show it.
#pragma once

#include "abi/HeroEnums.h"
#include "abi/RecordNames.h"
#include "engine/base/Map.h"
#include "engine/base/Math.h"
#include "game/core/VNEnum.h"

struct PetCharacterInfo;

struct LobbyPlayerInfo : Shared {
  // What an avatar does; each has a clip.
  enum PlayerSkill {
    Default = 0,
    Idle = 1,
    Run = 2,
    Mining = 3,
    Dead = 4,
    Win = 5,
    Mining_RobbedOne = 6,
    Mining_RobbedOneMore = 7,
    Picking = 8  // mushrooms in the mine
  };

  Text m_playerName;  // its scene object's name, too
  int m_playerID = 0, m_playerLv = 0, m_playerPower = 0;
  int m_playerType = GameClient::EPlayerProfession_1;
  std::uint8_t showFashion = 0;
  int wingId = 0, fashionId = 0;
  std::uint8_t hairPlantId = 0, bodyPlantId = 0;
  int customHairColor = 0, customBodyColor = 0;
  int relationValue = 0;
  VNEnum::PlayerStateEnum state = VNEnum::PlayerStateEnum::InScene;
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
  int m_MineStatus = 0;                      // GameClient::EMinePlayerStatus
  Ref<PetCharacterInfo> m_petCharacterInfo;  // none without a pet

  // The points between which the people of the present scene walk; the scene's owner sets them.
  static inline Map<int, Vec3>& m_playerAINode = *new Map<int, Vec3>(Map<int, Vec3>::New());

  Vec3 RoleInitPos() const;               // zero outside the path nodes
  Text RoleResName() const;               // the model; "" for a profession without one
  List<Text> AnimClipNameList() const;    // the clips of all that it can do
  Map<int, Text> SkillToNameMap() const;  // the clip of each PlayerSkill; none for a profession without any
  Text ObjName() const { return m_playerName; }
};

// The request for a battle.
#pragma once

#include "abi/BattleEnums.h"
#include "game/core/ChangeSysPara.h"

struct FieldSysPara : ChangeSysPara {
  explicit FieldSysPara(bool forward) : ChangeSysPara(forward, ESubSys::FIELD) {}
  explicit FieldSysPara(Ref<ChangeSysPara> exit) : FieldSysPara(true) { m_specialExitSysPara = exit; }

  int m_fieldID = 0;
  std::uint8_t m_teamID = 0;  // the player's side
  int m_getItemId = -1;       // an item that the player is after
  int m_getItemCount = 1;
  GameClient::ESceneType m_sceneType = GameClient::ESceneType_Normal;
  int m_formationId = 0;  // the line-up whose heroes fight
  Ref<ChangeSysPara>
      m_specialExitSysPara;  // where to go afterwards; none for the system that the battle belongs to
};

// The request for a battle. Who asks the native library for one says here what is special about it
// (EnterBattle.h).
#pragma once

#include "abi/BattleEnums.h"
#include "game/core/ChangeSysPara.h"

struct FieldSysPara : ChangeSysPara {
  explicit FieldSysPara(bool forward = true) : ChangeSysPara(forward, ESubSys::FIELD) {
    m_forceChange = true;  // also in place of a battle that is still shown
  }

  int m_formationId = 0;  // the line-up whose heroes fight
  int m_getItemId = -1;   // an item that the player is after
  int m_getItemCount = 1;
  bool m_isFilm = false;  // a fight of the past: nothing comes of it, and it leads back to who asked for it
  Ref<ChangeSysPara> m_specialExitSysPara;  // leads there, not to where battles of its kind do

  // --- By the field.
  int m_fieldID = 0;
  std::uint8_t m_teamID = 0;  // the player's side
  GameClient::ESceneType m_sceneType = GameClient::ESceneType_Normal;
};

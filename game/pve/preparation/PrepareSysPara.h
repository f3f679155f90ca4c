// PrepareSysPara: the request for preparing a stage. Without one, as a step back, it means the stage prepared
// last.
#pragma once

#include "abi/BattleRecords.h"
#include "game/battle/flow/FieldEnterType.h"
#include "game/core/ChangeSysPara.h"

struct PrepareSysPara : ChangeSysPara {
  explicit PrepareSysPara(bool forward) : ChangeSysPara(forward, ESubSys::PREPARE) {}
  PrepareSysPara(bool forward, Ref<GameClient::SSceneData> sceneData,
                 Ref<GameClient::SFightFieldData> fieldData, int getItemId, int getItemCount,
                 FieldEnterType enterType)
      : PrepareSysPara(forward, sceneData, fieldData, "", getItemId, getItemCount, enterType) {}
  PrepareSysPara(bool forward, Ref<GameClient::SSceneData> sceneData,
                 Ref<GameClient::SFightFieldData> fieldData, Text warningStr, int getItemId, int getItemCount,
                 FieldEnterType enterType)
      : ChangeSysPara(forward, ESubSys::PREPARE),
        m_sceneData(sceneData),
        m_fieldData(fieldData),
        m_enterType(enterType),
        m_getItemId(getItemId),
        m_getItemCount(getItemCount),
        m_formationWarningStr(warningStr) {}

  Ref<GameClient::SSceneData> m_sceneData;
  Ref<GameClient::SFightFieldData> m_fieldData;
  FieldEnterType m_enterType = FieldEnterType::Scene;
  int m_getItemId = 0;  // an item that the player is after, and how many
  int m_getItemCount = 0;
  Text m_formationWarningStr;    // shown when the line-up is set
  bool m_leadsBackHere = false;  // the battle does, not to where others of its kind do
};

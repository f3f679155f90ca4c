// The request for the campaign map: at a stage, for an item that the player is after, or at one of its difficulties.
#pragma once

#include "game/core/ChangeSysPara.h"

ENUM(FightFieldMapType, std::int32_t, Normal = 1, Elite = 2)

struct SceneSysPara : ChangeSysPara {
  explicit SceneSysPara(bool forward) : ChangeSysPara(forward, ESubSys::FightFieldMapSys, 1) {}
  SceneSysPara(bool forward, FightFieldMapType difficulty)
      : ChangeSysPara(forward, ESubSys::FightFieldMapSys, ToInt(difficulty)), m_difficulty(difficulty) {}
  SceneSysPara(bool forward, int sceneId, int nodeId, int itemId) : SceneSysPara(forward) {
    m_sceneId = sceneId;
    m_nodeId = nodeId;
    m_getItemId = itemId;
  }

  int m_sceneId = -1, m_nodeId = -1;
  FightFieldMapType m_difficulty = FightFieldMapType::Normal;
  int m_getItemId = -1;
  bool forceNotOpenChapterPanel = false;
};

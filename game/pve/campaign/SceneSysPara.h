// SceneSysPara: the request for the campaign map: at a stage, for an item that the player is after, or at one
// of its difficulties.
#pragma once

#include "game/core/ChangeSysPara.h"
#include "game/core/VNEnum.h"

struct SceneSysPara : ChangeSysPara {
  using FightFieldMapType = VNEnum::FightFieldMapType;

  explicit SceneSysPara(bool forward) : SceneSysPara(forward, FightFieldMapType::Normal) { m_noSet = true; }
  SceneSysPara(bool forward, FightFieldMapType difficult)
      : ChangeSysPara(forward, ESubSys::FightFieldMapSys, ToInt(difficult)), m_difficulty(difficult) {}
  SceneSysPara(bool forward, int secneId, int nodeId, int itemId)
      : SceneSysPara(forward, FightFieldMapType::Normal) {
    m_sceneId = secneId;
    m_nodeId = nodeId;
    m_getItemId = itemId;
  }
  bool NoSet() const { return m_noSet; }  // it asks for nothing in particular

  int m_sceneId = -1, m_nodeId = -1;  // a stage to point at; none below 1
  FightFieldMapType m_difficulty;     // later the one that was shown last
  int m_getItemId = -1;
  bool forceNotOpenChapterPanel = false;  // the choice of difficulties comes first

 private:
  bool m_noSet = false;
};

// ActivitySceneSysPara: the request for the activity stages of one kind.
#pragma once

#include "game/core/ChangeSysPara.h"
#include "game/core/VNDataMgr.h"

struct ActivitySceneSysPara : ChangeSysPara {
  ActivitySceneSysPara(bool forward, ActivitySceneType sceneType)
      : ChangeSysPara(forward, ESubSys::ActivityScene, ToInt(sceneType)), m_sceneType(sceneType) {}

  ActivitySceneType m_sceneType;
};

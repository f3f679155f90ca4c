/*
 * Has LevelMgr load a lobby scene, using the value of the LevelIdx as the scene's number, and
 * remembers which one was asked for.
 */
#include "game/scene/LobbySceneMgr.h"

#include "game/core/VornCore.h"
#include "game/scene/CommonBuildingsMgr.h"
#include "game/scene/LevelMgr.h"
#include "game/scene/LobbyNpc.h"

Ref<LobbySceneMgr> LobbySceneMgr::GetInstance() {
  // The reference lives on the heap and is never deleted, so the manager outlasts static
  // destruction.
  static auto* instance = new Ref<LobbySceneMgr>(New<LobbySceneMgr>());
  return *instance;
}

LobbySceneMgr::LobbySceneMgr() = default;
LobbySceneMgr::~LobbySceneMgr() = default;

void LobbySceneMgr::LoadLobbyLevel(Callback<int> onLevelLoaded, bool, LevelIdx idx) {
  m_curIdx = idx;
  VornCore::GetIntance()->GetLevelMgr()->LoadTargetLevelAsync(ToInt(idx), onLevelLoaded);
}

bool LobbySceneMgr::HandleMessage(Ref<GameEvent>) { return true; }

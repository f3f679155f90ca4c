#include "game/scene/LobbySceneMgr.h"

#include "game/core/VornCore.h"
#include "game/scene/LevelMgr.h"

Ref<LobbySceneMgr> LobbySceneMgr::GetInstance() {
  static auto* instance = new Ref<LobbySceneMgr>(New<LobbySceneMgr>());
  return *instance;
}

void LobbySceneMgr::LoadLobbyLevel(bool, LevelIdx, Callback<> loaded) {
  VornCore::GetIntance()->GetLevelMgr()->LoadTargetLevelAsync({this, [=](int) { loaded(); }});
}

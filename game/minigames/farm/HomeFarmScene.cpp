/*
 * Covers the ways in and out of the shared scene with the loading window. Both level loads are
 * asynchronous, so what has to follow them sits in callbacks.
 */
#include "game/minigames/farm/HomeFarmScene.h"

#include "engine/scene/World.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/minigames/farm/FarmSysScene.h"
#include "game/scene/LevelMgr.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/pubmethod/Navigation.h"

void HomeFarmScene::Enter(Callback<> loaded) {
  constexpr float half = 0.5f;
  auto core = VornCore::GetInstance();
  auto loading = LoadingUIMgr::GetInstance();
  loading->ShowLoading(true, true);
  loading->SetLoadingProgress(half);
  // Remembers which system asked for the scene. If the player has moved on to another one before
  // the level is ready, the loading window still closes but loaded isn't called.
  auto arrive = [=, visitor = core->CurSubSys()](Text) {
    loading->SetLoadingProgress(1);
    loading->ShowLoading(false);
    if (core->CurSubSys() == visitor) loaded();  // else left meanwhile
  };
  core->GetLevelMgr()->LoadTargetLevelAsync(Text("Scene_HomeFarm"), {loading.Get(), arrive});
}

Ref<FarmSysScene> HomeFarmScene::OnCamera() {
  auto camera = World::FindActive("Main Camera");
  return camera ? camera->GetOrAdd<FarmSysScene>() : nullptr;
}

void HomeFarmScene::LeaveForLobby() {
  auto core = VornCore::GetInstance();
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
  auto back = [=](int) {
    // The scene's data is dropped once the lobby has loaded and before navigation reopens the
    // earlier system.
    core->GetDataMgr()->m_sceneData = nullptr;
    PubMethod::NormalBackToLastSysCall();
  };
  LobbySceneMgr::LoadLobbyLevel({core.Get(), back}, false, LevelIdx::LOBBY);
}

/*
 * Makes the one root object and passes the engine's calls on it to the core. OnCreated fetches
 * m_gameCore, which the later callbacks use without a check. InitGameCore waits a frame after
 * OnStart.
 */
#include "game/core/VornInstance.h"

#include "engine/device/Application.h"
#include "engine/scene/World.h"
#include "game/core/Coroutiner.h"
#include "game/core/VornCore.h"
#include "game/login/XSDKMgr.h"

COMPONENT(VornInstance);
COMPONENT(VornBoot);

void VornBoot::OnCreated() {
  // The root is kept over scenes, so a second run of the first scene finds it and adds no other.
  if (!World::FindActive("VornCore")) {
    Ref<GameObject> root = GameObject::Create("VornCore");
    root->KeepOverScenes();
    root->Add<VornInstance>();
  }
  Owner()->Destroy();
}

void VornInstance::OnCreated() {
  m_gameCore = VornCore::GetInstance();
  Application::KeepScreenOn(true);
  Owner()->GetOrAdd<XSDKMgr>();
}

void VornInstance::OnStart() {
  StartTask({this, &VornInstance::InitGameCore});
}

Task VornInstance::InitGameCore() {
  co_await NextFrame();
  m_gameCore->InitGameCore(Owner());
}

void VornInstance::OnFrame() {
  m_gameCore->UpdateGame();
  Coroutiner::GetInstance()->LateUpdate();
}

void VornInstance::OnLateFrame() {
  m_gameCore->LateUpdateGame();
}
void VornInstance::OnPause(bool paused) {
  Application::KeepScreenOn(!paused);
  m_gameCore->OnApplicationPause(paused);
}
void VornInstance::OnQuit() {
  m_gameCore->OnApplicationQuit();
}

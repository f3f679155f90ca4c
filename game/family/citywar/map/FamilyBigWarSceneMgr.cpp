/*
 * Loads the map of the city war and ties its camera, towns and ground to the system. Once the
 * level is there, LoadLevelFinish sets up the camera, then the towns, then the ground, which needs
 * the bounds of the one and the list of the other. From then on the system's calls find their town
 * by its name in the scene, and a name that is not there does nothing; what the camera reports
 * goes back through m_callback. Update moves the camera and hands the focus point to the ground.
 * Destory takes all of it apart, and by clearing m_callback also tells a load that is still
 * running to set nothing up.
 */
#include "game/family/citywar/map/FamilyBigWarSceneMgr.h"

#include "engine/scene/World.h"
#include "engine/stage/Raycast.h"
#include "game/core/VornCore.h"
#include "game/family/citywar/FamilyBigWarRecords.h"
#include "game/family/citywar/map/FamilyBigWarSceneCameraMgr.h"
#include "game/family/citywar/map/FamilyBigWarSceneTown.h"
#include "game/family/citywar/map/FamilyBigWarWorldChunkMgr.h"
#include "game/scene/LevelMgr.h"
#include "game/scene/camera/CameraFollow.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/pubmethod/Templates.h"

FamilyBigWarSceneMgr::FamilyBigWarSceneMgr(Ref<IFamilyBigWarSys> callback) : m_callback(callback) {}

void FamilyBigWarSceneMgr::LoadScene(Callback<Text> onlevelLoaded, Text sceneName) {
  // An empty name loads the scene that m_sceneName already holds.
  if (!sceneName.IsEmpty()) m_sceneName = sceneName;
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  // Holds a reference of its own, so that this still exists when the level arrives, however late.
  // The loading screen is taken away in either case.
  auto loaded = [=, me = Ref<FamilyBigWarSceneMgr>(this)](Text level) {
    if (me->m_callback) {  // else the war was left meanwhile, and nobody else holds this
      me->LoadLevelFinish();
      onlevelLoaded(level);
    }
    LoadingUIMgr::GetInstance()->ShowLoading(false);
  };
  auto levels = VornCore::GetInstance()->GetLevelMgr();
  levels->LoadTargetLevelAsync(m_sceneName, Callback<Text>{levels.Get(), loaded});
}

void FamilyBigWarSceneMgr::LoadLevelFinish() {
  // Without this camera the rest is still set up, but Update and most calls about towns then do
  // nothing.
  if (auto camera = World::FindActive("Scene_BigWar_Camera")) InitCamera(camera);
  InitTowns();
  InitChunkMgr();
  if (m_townOwnGo) m_townOwnGo->SetActive(true);
}

void FamilyBigWarSceneMgr::InitCamera(const Ref<GameObject>& camera) {
  m_scene3DCameraMgr = New<FamilyBigWarSceneCameraMgr>(camera);
  // The handlers use m_callback unchecked. That holds because Destory has the camera drop them
  // before it clears m_callback.
  m_scene3DCameraMgr->OnMouseClick = {this, [this](Text name) { m_callback->OnChooseTown(name); }};
  m_scene3DCameraMgr->OnClickCameraMoveFinish = {this,
                                                 [this](Text name) { m_callback->OnChooseTownFinish(name); }};
  m_scene3DCameraMgr->OnRoll = {this, [this] { m_callback->OnMouseRoll(); }};
  m_scene3DCameraMgr->OnMove = {this, [this] { m_callback->OnMouseMove(); }};
  m_scene3DCameraMgr->OnCameraMoveFinish = {this, [this] { m_callback->OnCameraMoveFinish(); }};

  constexpr float farthest = 99999;
  m_focusPointGo = World::FindActive("ChunkFocusPoint");
  if (!m_focusPointGo) m_focusPointGo = GameObject::Create("ChunkFocusPoint");
  // The focus point lies where the middle of the view meets the ground. If nothing is hit, it
  // stays where it is and is not tied to the camera.
  auto hit = Raycast({camera->Position(), camera->Forward()}, farthest, LayerMask({"Scenes01"}));
  if (!hit) return;
  m_focusPointGo->SetPosition(hit->point);
  auto follow = camera->GetOrAdd<CameraFollow>();
  follow->Follower = m_focusPointGo;
  // The way from the point to the camera: a camera at 0, 50, -50 that looks at 0, 0, 0 gives 0,
  // 50, -50.
  follow->SetFollowLerpPosition(camera->Position() - hit->point);
}

void FamilyBigWarSceneMgr::InitTowns() {
  auto parent = World::FindActive("Scene_BigWar_Towns");
  // Sought beneath its parent; LoadLevelFinish switches it on only after the towns are made.
  m_townOwnGo = parent ? parent->Find("Towns") : nullptr;
  if (!m_townOwnGo) return;
  m_sceneTownDic = m_sceneTownDic.New();
  for (auto town : m_townOwnGo->Children()) {
    // Names are the keys, so of two children with the same name only the first becomes a town.
    if (!m_sceneTownDic.Contains(town->Name())) m_sceneTownDic.Add(town->Name(), MakeTown(town));
  }
}

void FamilyBigWarSceneMgr::InitChunkMgr() {
  // Used when there is no camera to ask: from -700 to 700 both ways.
  constexpr Rect usualBounds = {-700, -700, 1400, 1400};
  m_worldChunkMgr = New<FamilyBigWarWorldChunkMgr>();
  m_worldChunkMgr->Init(m_scene3DCameraMgr ? m_scene3DCameraMgr->GetSceneBounds() : usualBounds);
  if (!m_sceneTownDic) return;
  // Towns are handed over only here, so InitTowns has to run before.
  for (auto [name, town] : m_sceneTownDic) m_worldChunkMgr->ReceiveTown(town);
}

Ref<FamilyBigWarSceneTown> FamilyBigWarSceneMgr::MakeTown(const Ref<GameObject>& town) {
  return New<FamilyBigWarSceneTown>(town);
}
// The war across servers differs here only in the kind of town; InitTowns finds and keeps them in
// the same way.
Ref<FamilyBigWarSceneTown> FamCrossBigWarSceneMgr::MakeTown(const Ref<GameObject>& town) {
  return New<FamCrossBigWarSceneTown>(town);
}

void FamilyBigWarSceneMgr::Update(double time) {
  if (!m_scene3DCameraMgr) return;
  m_scene3DCameraMgr->Update(time);
  if (m_focusPointGo && m_worldChunkMgr) m_worldChunkMgr->Update(m_focusPointGo->Position());
}

void FamilyBigWarSceneMgr::Destory() {
  // The camera goes first, while m_callback is still set, so no report of it can meet an empty
  // one. The member is emptied before the camera is taken apart, and the ground below is handled
  // likewise.
  if (auto camera = std::exchange(m_scene3DCameraMgr, nullptr)) camera->Destory();
  if (m_sceneTownDic) {
    for (auto [name, town] : m_sceneTownDic) town->Destroy();
  }
  m_sceneTownDic = nullptr;
  if (auto chunks = std::exchange(m_worldChunkMgr, nullptr)) chunks->Destory();
  m_townOwnGo = m_focusPointGo = nullptr;
  m_callback = nullptr;
}

// --- Towns.

Ref<FamilyBigWarSceneTown> FamilyBigWarSceneMgr::TownAt(const Text& name) const {
  // There is no list before the level has loaded or after Destory, so calls that come too early or
  // too late find no town.
  return m_sceneTownDic ? m_sceneTownDic.Find(name) : nullptr;
}

void FamilyBigWarSceneMgr::SetTown(const Ref<FamBigWarTownSimpleCsvData>& townSimpleData) {
  auto town = TownAt(townSimpleData->scenePosName);
  if (town && m_scene3DCameraMgr)
    town->SetTown(townSimpleData, m_scene3DCameraMgr->GetCamera(), m_scene3DCameraMgr->GetUICamera());
}
void FamilyBigWarSceneMgr::RefreshTipPos(const Text& scenePosName) {
  auto town = TownAt(scenePosName);
  if (town && m_scene3DCameraMgr) town->RefreshUIObjPos();
}
void FamilyBigWarSceneMgr::RefreshTipShowStatus(const Text& scenePosName, bool show) {
  auto town = TownAt(scenePosName);
  if (town && m_scene3DCameraMgr) town->ShowUIObj(show);
}
void FamilyBigWarSceneMgr::RefreshTownInfoUIShow(const Text& scenePosName,
                                                 const Ref<PFamWarSimpleInfoOne>& townInfo) {
  auto town = TownAt(scenePosName);
  if (town && m_scene3DCameraMgr) town->RefreshTownInfoUIInfo(townInfo);
}
void FamilyBigWarSceneMgr::RefreshTownState(const Text& scenePosName, ETownState townState) {
  auto town = TownAt(scenePosName);
  if (town && m_scene3DCameraMgr) town->RefreshTownState(townState);
}
void FamilyBigWarSceneMgr::RefreshTownFighingStatus(const Text& scenePosName) {
  if (auto town = TownAt(scenePosName)) town->RefreshAttackStatus(false);
}
void FamilyBigWarSceneMgr::SetTownSelect(const Text& scenePosName, bool isSelected) {
  if (auto town = TownAt(scenePosName)) town->ShowSelectFxu(isSelected);
}
void FamilyBigWarSceneMgr::ShowSmokeFXU(const Text& sceneTownName, bool show, float during) {
  if (auto town = TownAt(sceneTownName)) town->ShowSmokeFXU(show, during);
}
void FamilyBigWarSceneMgr::MoveToTown(const Text& townName, bool fast) {
  auto town = TownAt(townName);
  if (town && m_scene3DCameraMgr)
    m_scene3DCameraMgr->MoveToTown(town->GetRoot()->Position(), town->GetRoot()->Name(), fast);
}
Ref<FamilyBigWarSceneTown> FamilyBigWarSceneMgr::TownInMiddle() const {
  Ref<FamilyBigWarSceneTown> nearest;
  if (!m_sceneTownDic || !m_focusPointGo) return nearest;
  auto way = [&](auto& town) { return Distance(town->GetCenter(), m_focusPointGo->Position()); };
  for (auto [name, town] : m_sceneTownDic) {
    // Only a shorter way replaces the one found: of towns at 30, 12 and 12 the second stays.
    if (!nearest || way(town) < way(nearest)) nearest = town;
  }
  return nearest;
}
void FamilyBigWarSceneMgr::MoveCameraToFarNear() {
  if (!m_scene3DCameraMgr) return;
  // From the top the camera comes down to the town nearest the focus point; from elsewhere, or
  // with no town, it goes to the other end of its heights.
  auto town = m_scene3DCameraMgr->IsFar() ? TownInMiddle() : nullptr;
  if (!town) return m_scene3DCameraMgr->MoveCameraToFarNear();
  // The empty name keeps OnChooseTownFinish from being called, as nobody chose this town;
  // OnCameraMoveFinish still comes.
  m_scene3DCameraMgr->MoveToTown(town->GetCenter(), "", false);
}
Vec3 FamilyBigWarSceneMgr::GetTownScreenPos(const Text& scenePosName) const {
  auto town = TownAt(scenePosName);
  // The empty place returned here looks like a real one, so a caller has to know that the town
  // exists.
  if (!town || !m_scene3DCameraMgr) return {};
  return PubMethod::WorldPosToScreenPos(m_scene3DCameraMgr->GetCamera(), m_scene3DCameraMgr->GetUICamera(),
                                        town->GetCenter());
}
void FamilyBigWarSceneMgr::HideCamera(bool bHide) {
  if (m_scene3DCameraMgr) m_scene3DCameraMgr->HideCamera(bHide);
}

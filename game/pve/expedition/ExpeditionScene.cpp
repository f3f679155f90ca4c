/*
 * Puts up the place of a battle and lets one rival walk in. LoadExpeditionScene must finish first,
 * since it finds the spot where the rival will stand; CardShow then asks for his model, Come
 * starts his entrance before a cloned camera, and a timer leads to Wait, which returns to the main
 * camera and the idle clip. Models load asynchronously, so m_shown numbers the requests and a late
 * one is dropped. m_isReady tells the owner when the rival stands waiting and when he doesn't.
 */
#include "game/pve/expedition/ExpeditionScene.h"

#include "abi/HeroRecords.h"
#include "engine/motion/Clip.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "engine/stage/MeshRenderer.h"
#include "game/appearance/lord/PlayerModelInfoData.h"
#include "game/core/VornCore.h"
#include "game/login/CRCharacterMgr.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/FashionBag.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/LevelMgr.h"
#include "game/scene/camera/CameraAdapter.h"
#include "game/scene/figures/CharacterFactory.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/pubmethod/Looks.h"

using namespace GameClient;

namespace {

constexpr const char* m_sceneNameList[] = {"Scene_Ggzj03", "Scene_Ggzj", "Scene_Ggzj02"};
constexpr const char* m_animNameList[] = {
    "Player_Boy01_Ggzj02",  "Player_Boy01_Ggzj02_Idle",  "Player_Boy02_Ggzj02",  "Player_Boy02_Ggzj02_Idle",
    "Player_Girl01_Ggzj02", "Player_Girl01_Ggzj02_Idle", "Player_Girl02_Ggzj02", "Player_Girl02_Ggzj02_Idle"};
// Where each sex starts in m_animNameList. Entrance and idle alternate, so the idle clip is one
// further on: 5 for a girl.
constexpr int firstBoy = 0, firstGirl = 4;
constexpr int markers = 5, nodesOfMarker = 3;
constexpr int leader = 1990, female = 2;

Ref<PlayerModelInfoData> LookOf(const SExpeditionInfo& rival, const Text& model) {
  auto fashion = New<PlayerFashion>();
  // An id below 1 means that the rival wears no fashion of his own, and the configured default
  // takes its place.
  fashion->guid_ =
      rival.fashion_id_ < 1 ? TruncateToInt(getGlobalVar("GV_DefaultFashionGuid")) : rival.fashion_id_;
  fashion->hair_plant_id_ = static_cast<std::int16_t>(rival.hair_id_);
  fashion->custom_hair_color_ = rival.hair_color_;
  fashion->body_plant_id_ = static_cast<std::int16_t>(rival.body_id_);
  fashion->custom_body_color_ = rival.body_color_;
  auto look = New<PlayerModelInfoData>();
  look->PlayerRes = model;
  look->PlayerFashionData = fashion;
  look->WingId = rival.wing_id_;
  look->ProfId = rival.pro_id_;
  look->ShowFashion = true;
  look->artifactLv = rival.weapon_level_;
  return look;
}

}  // namespace

// --- The scene.

void ExpeditionScene::LoadExpeditionScene(int nodeId, Callback<> loadedAction) {
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  LoadingUIMgr::GetInstance()->SetLoadingProgress(0.5f);
  // Also raises m_shown, so a model still on its way can't appear in the new level.
  DestoyAllPlayer();
  auto loaded = [=, this] {
    ResetCamera();
    OnExpeditionLevelLoaded(nodeId);
    LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
    LoadingUIMgr::GetInstance()->ShowLoading(false);
    loadedAction();
  };
  // The scenes take turns: nodes 1, 2 and 3 give indices 0, 1 and 2, and node 4 starts again at 0.
  // A node below 1 gets the first.
  Text scene = m_sceneNameList[nodeId < 1 ? 0 : (nodeId - 1) % static_cast<int>(std::size(m_sceneNameList))];
  VornCore::GetInstance()->GetLevelMgr()->LoadTargetLevelAsync(scene, Callback<Text>{this, loaded});
}

void ExpeditionScene::OnExpeditionLevelLoaded(int nodeId) {
  auto scene = World::FindActive("Scene01");
  if (!scene) return;
  m_oppentPos = scene->Find("System_Ggzj_POINT02");
  // Three nodes share a marker: 1 to 3 light DegreeName0, 4 to 6 DegreeName1. Past node 15 the
  // index is 5 or more and no marker is lit.
  int shown = nodeId < 1 ? 0 : (nodeId - 1) / nodesOfMarker;
  for (int i = 0; i < markers; ++i) {
    auto marker = scene->Find(Str("DegreeName", i));
    if (!marker) continue;
    PubMethod::ChangeMaterialForModel(marker, "Scene_ggzj_13");
    marker->SetActive(i == shown);
  }
}

void ExpeditionScene::ResetCamera() {
  // Each field is emptied before its object is destroyed, so it can't be left pointing at a dead
  // camera. The clone exists here if an entrance was cut short.
  for (auto* camera : {&m_camera, &m_cameraClone}) {
    if (auto old = std::exchange(*camera, nullptr)) old->DestroyNow();
  }
  m_camera = GameObject::Create("ExpeditionCamera");
  m_camera->SetPosition({1.17f, 0.32f, 4.91f});
  m_camera->SetEuler({-9.89f, -168.71f, 1.22f});
  auto camera = m_camera->Add<Camera>();
  camera->clear = CameraClear::Color;
  camera->background = {0, 0, 0, 1};
  // As bits this is ~32: all set but bit 5.
  camera->mask = -33;
  camera->fieldOfView = 40;
  m_camera->Add<CameraAdapter>()->SetRefreshCameraRect();
}

// --- The rival.

void ExpeditionScene::CardShow(const SExpeditionInfo& rival) {
  DestoyAllPlayer();
  ResetCamera();
  // A rival without a display hero, sid 0, appears as the leader.
  auto hero = getCardData(rival.display_card_sid_ ? rival.display_card_sid_ : leader);
  if (!hero) return;
  Text name = PubMethod::GetRealModelRes(hero->cardRes_);
  // The number is taken after DestoyAllPlayer has raised m_shown. Should another CardShow, a level
  // load or Destroy raise it again before the model arrives, the numbers differ and the model is
  // destroyed instead of shown.
  auto arrived = [=, this, number = m_shown](Ref<GameObject> model) {
    if (number == m_shown) return Come(model, name, hero);
    if (model) model->Destroy();
  };
  VornCore::GetInstance()->GetCharacterFactory()->CreateCharacter(AssetType::AT_Player, LookOf(rival, name),
                                                                  {this, arrived});
}

void ExpeditionScene::Come(Ref<GameObject> model, const Text& name, const Ref<SCardData>& hero) {
  if (!model) return;
  auto clips = List<Ref<Clip>>::New();
  auto resources = VornCore::GetInstance()->GetResourceMgr();
  for (const char* path : m_animNameList) {
    if (auto clip = resources->GetResourceByPath<Clip>(path)) clips.Add(clip);
  }
  m_characterMgr = New<CRCharacterMgr>(model, clips, m_oppentPos);
  int usual = hero->card_sex_ == female ? firstGirl : firstBoy;
  // Prefers a clip named after the model, as "Player_Boy02_Ggzj02" for Player_Boy02, and falls
  // back to the usual one of the hero's sex if the manager doesn't list it.
  auto known = [&](const Text& clip, int otherwise) {
    return m_characterMgr->AnimNameList().Contains(clip) ? clip : Text(m_animNameList[otherwise]);
  };
  Text entrance = known(Str(name, "_Ggzj02"), usual);
  m_idle = known(Str(name, "_Ggzj02_Idle"), usual + 1);
  // The entrance plays with a copy, so that the main camera keeps its place for the idle clip.
  m_cameraClone = Instantiate(m_camera, nullptr);
  m_cameraClone->GetOrAdd<CameraAdapter>()->ResetRefreshCameraRect();
  m_camera->SetActive(false);
  m_isReady(false);
  m_characterMgr->PlayAnim(entrance, m_cameraClone->Get<Camera>());
  // Wait is due when the entrance has run its length. DestoyAllPlayer stops this timer.
  m_timerId = TimerHelper::SetTimer({this, &ExpeditionScene::Wait}, m_characterMgr->GetAnimLength(entrance));
}

void ExpeditionScene::Wait() {
  if (!m_camera || !m_cameraClone) return;
  auto camera = m_camera->Get<Camera>();
  // Only the settings of the camera component are taken over, and before the clone that holds them
  // is destroyed.
  camera->CopySettings(*m_cameraClone->Get<Camera>());
  m_camera->SetActive(true);
  std::exchange(m_cameraClone, nullptr)->DestroyNow();
  if (m_characterMgr) m_characterMgr->PlayAnim(m_idle, camera);
  m_isReady(true);
}

void ExpeditionScene::DestoyAllPlayer() {
  // Makes requests still under way out of date; the timer is stopped as well, or Wait would report
  // a rival who is gone.
  ++m_shown;
  m_timerId.Stop();
  if (auto rival = std::exchange(m_characterMgr, nullptr)) rival->ReleaseCRCMgr();
  m_isReady(false);
}

void ExpeditionScene::Update(double time) {
  if (m_characterMgr) m_characterMgr->UpdatePlayerInExpeditionSys(time);
}

void ExpeditionScene::Destroy() {
  DestoyAllPlayer();
  for (auto* camera : {&m_camera, &m_cameraClone}) {
    // The global function; a plain Destroy would name this method.
    if (auto old = std::exchange(*camera, nullptr)) ::Destroy(old);
  }
}

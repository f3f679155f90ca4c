/*
 * Builds the tower in a loaded level and moves the view along it. LoadScene starts the load,
 * OnLevelLoaded reads the camera and two sample stands, and the owner then calls GenerateEnemy
 * with the stages and the selected one. From there stands exist only for a sliding window of
 * indexes around the view. Drags and jumps both end in MoveY, which shifts the camera, moves that
 * window and tells the owner through OnMoveYCall. The owner has to set its callbacks before
 * loading, since a level that arrives without OnLevelLoadedCall is ignored.
 */
#include "game/pve/legends/HeroLegendSceneMgr.h"

#include "abi/HeroRecords.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "engine/ui/UIRoot.h"
#include "game/appearance/lord/PlayerModelInfoData.h"
#include "game/core/VornCore.h"
#include "game/native/config/HeroData.h"
#include "game/scene/LevelMgr.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/scene/touches/MouseMoveEvent.h"
#include "game/social/players/PlayerFigure.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

namespace {

constexpr const char *SCENENAME = "Scene_WuJiangZhuan", *SCENENAME_NIGHTMARE = "Scene_WuJiangZhuanJY";
// With stage 7 selected the window covers 5 to 9, five stands at most.
constexpr int aside = 2;  // so many stages above and below the middle of the view
constexpr float dragStep = 2, heightOfPixel = 1 / 60.f;

}  // namespace

// --- A stand.

HeroLegendScenePlayer::HeroLegendScenePlayer(Ref<GameObject> stage)
    : m_stage(stage), m_playerPos(stage->Find("PlayerPos")) {}

// The former figure goes first, so a stand holds one at a time. The new one is placed and animated
// in the callback, and complete runs after that, when its position can be relied on.
void HeroLegendScenePlayer::SetPlayer(Ref<PlayerModelInfoData> modelData, Callback<> complete) {
  if (m_player) m_player->UnInstantiate();
  auto placed = [=, this](Values answer) {
    auto player = answer[0].As<Ref<CharacterAnimPlayer>>();
    player->SetAvatarPos({}, {}, m_playerPos);
    if (modelData->AnimationPathList.Count()) player->Play(modelData->AnimationPathList[0]);
    complete();
  };
  m_player = New<CharacterAnimPlayer>(modelData, Text("TemplateController"),
                                      CharacterAnimPlayer::ParaDelegate{this, placed});
}

void HeroLegendScenePlayer::MoveY(float y) {
  m_stage->SetPosition(m_stage->Position() + Vec3{0, y, 0});
}
// Gives the zero vector when the stand has no PlayerPos child.
Vec3 HeroLegendScenePlayer::GetPos() const {
  return m_playerPos ? m_playerPos->Position() : Vec3();
}
void HeroLegendScenePlayer::Destroy() {
  if (auto player = std::exchange(m_player, nullptr)) player->UnInstantiate();
  if (m_stage) ::Destroy(m_stage);
}

// --- The tower.

HeroLegendSceneMgr::HeroLegendSceneMgr() : m_mouseMoveEvent(New<MouseMoveEvent>()) {}

Ref<PlayerModelInfoData> HeroLegendSceneMgr::GetEnemyModelData(Ref<SGeneralStoryData> data) {
  auto model = New<PlayerModelInfoData>();
  model->UseDefautController = false;
  // Whole division drops the last four digits of the boss's id, so 12345678 looks up card 1234.
  // Without such a card the model goes back with no resource and no animation, which SetPlayer
  // copes with by playing nothing.
  if (auto hero = getCardData(data->boss_id_ / 10000)) {
    model->PlayerRes = PubMethod::GetRealModelRes(hero->cardRes_);
    model->AnimationPathList = {Str(model->PlayerRes, "_Panel_Idle")};
  }
  return model;
}

void HeroLegendSceneMgr::LoadScene(bool isNightmare, bool showLoading) {
  if (showLoading) LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  VornCore::GetInstance()->GetLevelMgr()->LoadTargetLevelAsync(
      Text(isNightmare ? SCENENAME_NIGHTMARE : SCENENAME),
      Callback<Text>{this, &HeroLegendSceneMgr::OnLevelLoaded});
}

void HeroLegendSceneMgr::OnLevelLoaded(Text /*levelName*/) {
  m_enemuStageParent = World::FindActive("TaiParent");
  m_playerCamera = Camera::Main();
  // Destroy clears OnLevelLoadedCall, so a level that finishes loading after the player has left
  // stops here.
  if (!OnLevelLoadedCall || !m_enemuStageParent || !m_playerCamera) return;
  m_cameraParent = m_playerCamera->Owner();
  m_myself = New<HeroLegendScenePlayer>(World::FindActive("Scene_JJC_Taizi"));
  m_myself->SetPlayer(OwnModel(false), nullptr);
  // The camera's height on arrival is the view of stage 0; all other heights are reckoned from it.
  m_lowest = m_cameraParent->Position().y;
  m_selectFx = PubMethod::GetInstanceGObyPath("BattleParticle/FX_Select_wjz", nullptr);
  // Two stands in the level serve as samples for even and odd stages. If their heights are 1 and
  // 3, the spacing is 2 and stage 5 stands at 1 + 2 * 5 = 11, on the odd side.
  m_enemyPos[0] = m_enemuStageParent->Find("Scene_JJC_NO1")->LocalPosition();
  m_enemyPos[1] = m_enemuStageParent->Find("Scene_JJC_NO4")->LocalPosition();
  m_enemyPosYOffset = std::abs(m_enemyPos[1].y - m_enemyPos[0].y);
  m_mouseMoveEvent->SetWorldCamera(m_playerCamera);
  m_mouseMoveEvent->SetMoveYEvent({this, &HeroLegendSceneMgr::MouseMoveY}, dragStep);
  m_mouseMoveEvent->SetPullYEvent({this, &HeroLegendSceneMgr::Pull});
  LoadingUIMgr::GetInstance()->SetLoadingProgress(1);
  LoadingUIMgr::GetInstance()->ShowLoading(false);
  OnLevelLoadedCall();
}

void HeroLegendSceneMgr::GenerateEnemy(Stories stories, int selectedIndex) {
  m_storyDataList = stories;
  m_firstDisplayEnemyIndex = selectedIndex - aside;
  m_lastDisplayEnemyIndex = selectedIndex + aside;
  m_moveDelta = 0;  // of the other tower
  m_enemyList = m_enemyList.New();
  // One empty place for each stage, so that an index into the stories is also valid here.
  for (int i = 0; i < stories.Count(); ++i) m_enemyList.Add(nullptr);
  // Ten stages with a spacing of 2 let the camera rise 18 above its lowest point.
  m_highest = m_lowest + m_enemyPosYOffset * static_cast<float>(std::max(stories.Count() - 1, 0));
  VornCore::GetInstance()->StartCoroutine(
      {this, [=, this] { return GenerateEnemyPlayerCoroutine(selectedIndex); }});
}

// The nearest first, one in each frame.
Task HeroLegendSceneMgr::GenerateEnemyPlayerCoroutine(int selectedIndex) {
  co_await NextFrame();
  GenerateEnemyPlayer(selectedIndex);
  // GenerateEnemy has already put the window around this stage, so init keeps MoveY from shifting
  // it a second time.
  SetCameraPos(selectedIndex, true);
  SetSelectFx(selectedIndex);
  for (int away = 1; away <= aside; ++away) {
    GenerateEnemyPlayer(selectedIndex + away);
    co_await NextFrame();
    GenerateEnemyPlayer(selectedIndex - away);
    co_await NextFrame();
  }
}

void HeroLegendSceneMgr::GenerateEnemyPlayer(int index) {
  // Destroy empties the list, so a coroutine that is still running makes nothing more.
  bool isLeft = !m_enemuStageParent || !m_enemyList.Count();  // while they were still coming
  if (isLeft || index < 0 || index >= m_storyDataList.Count() || m_enemyList[index]) return;
  auto story = m_storyDataList[index];
  auto stand = PubMethod::GetInstanceGObyPath(
      story->chest_flag_ == 1 ? "HeroLegendSys/Scene_JJC_NO1" : "HeroLegendSys/Scene_JJC_NO4",
      m_enemuStageParent);
  if (!stand) return;
  Vec3 at = m_enemyPos[index % 2];
  stand->SetLocalPosition({at.x, m_enemyPos[0].y + m_enemyPosYOffset * static_cast<float>(index), at.z});
  auto player = New<HeroLegendScenePlayer>(stand);
  // Stored before SetPlayer, because the owner's callback asks GetEnemyPos for this very index.
  m_enemyList[index] = player;
  player->SetPlayer(GetEnemyModelData(story), {this, [=, this] { OnEnableEnemyPlayer(index); }});
}

// Without a stand at that index the effect stays where it was.
void HeroLegendSceneMgr::SetSelectFx(int index) {
  bool isThere = index >= 0 && index < m_enemyList.Count() && m_enemyList[index];
  if (isThere && m_selectFx) m_selectFx->SetPosition(m_enemyList[index]->GetPos());
}

// --- Moving the view.

void HeroLegendSceneMgr::SetCameraPos(int index, bool init) {
  if (!m_cameraParent) return;
  MoveY(m_lowest + m_enemyPosYOffset * static_cast<float>(index) - m_cameraParent->Position().y, init);
}

void HeroLegendSceneMgr::MouseMoveY(float screenY) {
  // Turned round: the tower follows the finger, so a positive distance lowers the camera. 60
  // pixels make one unit.
  MoveY(-screenY * heightOfPixel, false);
}

void HeroLegendSceneMgr::Pull(float pixels) {
  MouseMoveY(pixels * UIRoot::GetPixelSizeAdjustment());
}

// What has left the view is dropped, what comes into it is made.
void HeroLegendSceneMgr::MoveY(float addY, bool init) {
  float y = m_cameraParent->Position().y;
  // Cuts the way to what the tower allows: from 6, with the lowest at 5, a move of -3 becomes -1.
  // The shortened value is used below, so pulling against an end doesn't shift the window.
  addY = std::clamp(y + addY, m_lowest, m_highest) - y;
  // The player's own stand goes along with the camera and so keeps its place on the screen.
  m_myself->MoveY(addY);
  m_cameraParent->SetPosition(m_cameraParent->Position() + Vec3{0, addY, 0});
  OnMoveYCall();
  if (init) return;
  m_moveDelta += addY;
  // Small drags add up until they make whole stages. With a spacing of 2, a sum of 5 gives 2 steps
  // and leaves 1 for the next drag.
  int steps = TruncateToInt(m_moveDelta / m_enemyPosYOffset);
  if (!steps) return;
  m_moveDelta -= m_enemyPosYOffset * static_cast<float>(steps);
  m_firstDisplayEnemyIndex += steps;
  m_lastDisplayEnemyIndex += steps;
  for (int i = 0; i < m_enemyList.Count(); ++i) {
    if (IsNear(i)) {
      // Does nothing for a stand that is there already.
      GenerateEnemyPlayer(i);
    } else if (m_enemyList[i]) {
      m_enemyList[i]->Destroy();
      m_enemyList[i] = nullptr;
    }
  }
  // Told again since stands have come and gone, which changes what EnemyNeedShow answers.
  OnMoveYCall();
}

Vec3 HeroLegendSceneMgr::ToScreen(const Ref<HeroLegendScenePlayer>& player) const {
  if (!player || !m_playerCamera) return {};
  auto uiCamera = VornCore::GetInstance()->GetUICameraGO()->Get<Camera>();
  return PubMethod::WorldPosToScreenPos(m_playerCamera, uiCamera, player->GetPos());
}
Vec3 HeroLegendSceneMgr::GetEnemyPos(int index) const {
  return index >= 0 && index < m_enemyList.Count() ? ToScreen(m_enemyList[index]) : Vec3();
}
bool HeroLegendSceneMgr::EnemyNeedShow(int index) const {
  // The window may reach past either end, as -2 to 2 for stage 0, so the list's bounds are checked
  // as well.
  return IsNear(index) && index >= 0 && index < m_enemyList.Count() && m_enemyList[index];
}
Vec3 HeroLegendSceneMgr::GetMyselfPos() const {
  return ToScreen(m_myself);
}

int HeroLegendSceneMgr::ChekcEnemyIsVisible(int index) const {
  if (!m_cameraParent) return 0;
  float away = m_lowest + m_enemyPosYOffset * static_cast<float>(index) - m_cameraParent->Position().y;
  // A stage exactly two spacings away still counts as visible: with a spacing of 2, a distance of
  // 4 gives 0 and 6 gives 1.
  float most = aside * m_enemyPosYOffset;
  return away < -most ? -1 : away > most ? 1 : 0;
}

void HeroLegendSceneMgr::Update() {
  if (m_playerCamera) m_mouseMoveEvent->Update();
}

// The callbacks go first, so nothing is told to the owner while the stands are taken down.
void HeroLegendSceneMgr::Destroy() {
  OnLevelLoadedCall = nullptr;
  OnMoveYCall = nullptr;
  OnEnableEnemyPlayer = nullptr;
  for (const auto& enemy : m_enemyList) {
    if (enemy) enemy->Destroy();
  }
  m_enemyList.Clear();
  if (auto myself = std::exchange(m_myself, nullptr)) myself->Destroy();
  if (auto effect = std::exchange(m_selectFx, nullptr)) ::Destroy(effect);
  m_playerCamera = nullptr;
  m_cameraParent = nullptr;
}

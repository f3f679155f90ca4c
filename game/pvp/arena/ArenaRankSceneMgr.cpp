/*
 * Puts figures on the podiums and moves the camera's root between two marked heights. SetSceneGO
 * has to come first, since it finds the podiums, the cameras and the limits that the other methods
 * use. Drags reach OnDragCameraMove through the mouse event that Update drives, and slider values
 * come in through SliderMove. Both end in MoveCameraAndUI, which moves the root and the player's
 * own podium together and then tells the owner.
 */
#include "game/pvp/arena/ArenaRankSceneMgr.h"

#include "engine/base/Numbers.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "game/appearance/lord/PlayerModelInfoData.h"
#include "game/core/VornCore.h"
#include "game/scene/figures/CharacterAnimPlayer.h"
#include "game/scene/touches/MouseMoveEvent.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

constexpr float stepsOfWay = 200, ladderSpeed = 5;
constexpr float opponentSize = 0.92f;  // the highest plumes stay clear of the button above them

// Where the player's own podium and its anchor stand before the camera has moved them.
Vec3 podiumStart, anchorStart;

}  // namespace

// --- A podium.

void ArenaRankPlayerPosBox::SetPlayer(const Ref<PlayerModelInfoData>& model) {
  DestroyPlayer();
  // The size is copied into the callback, so scaling the finished figure doesn't need this box.
  auto made = [size = m_size](Values parts) {
    parts[3].As<Ref<GameObject>>()->SetLocalScale(Vec3{1, 1, 1} * size);
  };
  m_player = New<CharacterAnimPlayer>(model, "TemplateController", Callback<Values>{this, made});
  m_player->SetAvatarPos({}, {}, m_playerPosGO);
  if (model->AnimationPathList.Count()) m_player->Play(model->AnimationPathList[0]);
}

void ArenaRankPlayerPosBox::MoveY(float y) {
  for (const auto& moved : {m_taiGO, m_playerPosGO}) moved->SetPosition(moved->Position() + Vec3{0, y, 0});
}

// The member is emptied first, so a second call finds nothing to remove.
void ArenaRankPlayerPosBox::DestroyPlayer() {
  if (auto player = std::exchange(m_player, nullptr)) player->UnInstantiate();
}

// --- The scene.

void ArenaRankSceneMgr::SetSceneGO(Ref<GameObject> root, Callback<bool> moveY, bool recordStart) {
  m_sceneGO = root;
  m_moveYCall = moveY;
  m_camera = root->FindComponent<Camera>("JJC_NpcCamera");
  m_uiCamera = VornCore::GetInstance()->GetUICameraGO()->Get<Camera>();
  m_cameraTopPos = World::FindAny("CameraPosTop")->Position().y;
  m_cameraBottomPos = World::FindAny("CameraPosBottom")->Position().y;
  Vec3 position = root->Position();
  root->SetPosition({position.x, m_cameraBottomPos, position.z});

  auto podiums = World::FindAny("TaiParent"), anchors = World::FindAny("PosParent");
  m_posList.Clear();
  // The scene's names count from 1 and the list from 0: Scene_JJC_NO1 becomes index 0.
  for (int i = 1; i <= podiums->Children().Count(); ++i) {
    m_posList.Add(New<ArenaRankPlayerPosBox>(podiums->Find(Str("Scene_JJC_NO", i)),
                                             anchors->Find(Str("PlayerPos_NO", i)), opponentSize));
  }
  auto podium = World::FindAny("Scene_JJC_Taizi"), anchor = World::FindAny("PlayerPos_Taizi");
  // MoveY shifts the own podium with the camera, so in a scene entered again it stands wherever
  // the last visit left it. The camera's root has just gone back to the bottom, and the podium
  // must go back to its recorded start to match.
  if (recordStart) {
    podiumStart = podium->LocalPosition();
    anchorStart = anchor->LocalPosition();
  }
  podium->SetLocalPosition(podiumStart);
  anchor->SetLocalPosition(anchorStart);
  m_localPlayer = New<ArenaRankPlayerPosBox>(podium, anchor, 1.f);

  m_mouseMoveEvent = New<MouseMoveEvent>();
  m_mouseMoveEvent->SetWorldCamera(m_camera);
  // A 200th of the whole way, in pixels: with 10 units of way and 0.01 units to a pixel, 10 /
  // (0.01 * 200) = 5.
  float step = (m_cameraTopPos - m_cameraBottomPos) / (m_mouseMoveEvent->GetOnePixelY() * stepsOfWay);
  m_mouseMoveEvent->SetMoveYEvent({this, &ArenaRankSceneMgr::OnDragCameraMove}, step);
  m_mouseMoveEvent->SetClickUIMove(false, {"Btn_Player"}, false);
}

void ArenaRankSceneMgr::ShowScene(bool show) {
  if (m_sceneGO) m_sceneGO->SetActive(show);
}

void ArenaRankSceneMgr::Update() {
  if (m_mouseMoveEvent && m_sceneGO && m_sceneGO->IsActive()) m_mouseMoveEvent->Update();
}

// Whatever page has hidden the scene goes with the visit.
void ArenaRankSceneMgr::Destroy() {
  ShowScene(true);
  m_mouseMoveEvent = nullptr;
  for (const auto& podium : m_posList) podium->DestroyPlayer();
  m_posList.Clear();
  if (auto own = std::exchange(m_localPlayer, nullptr)) own->DestroyPlayer();
}

void ArenaRankSceneMgr::SetAllPlayer(const List<Ref<PlayerModelInfoData>>& models) {
  for (int i = 0; i < m_posList.Count(); ++i) {
    // Podiums beyond the end of the list are hidden and lose their figure; models beyond the last
    // podium are left out.
    bool isTaken = i < models.Count();
    m_posList[i]->ShowPodium(isTaken);
    isTaken ? m_posList[i]->SetPlayer(models[i]) : m_posList[i]->DestroyPlayer();
  }
}

Vec3 ArenaRankSceneMgr::OnScreen(Vec3 position) const {
  return PubMethod::WorldPosToScreenPos(m_camera, m_uiCamera, position);
}
Vec3 ArenaRankSceneMgr::GetPlayerUIPos(int index) const {
  bool isKnown = index >= 0 && index < m_posList.Count();
  return OnScreen(isKnown ? m_posList[index]->TaiPos() : Vec3());
}

// --- Up and down.

float ArenaRankSceneMgr::GetCameraMovePercent() const {
  return (m_sceneGO->LocalPosition().y - m_cameraBottomPos) / (m_cameraTopPos - m_cameraBottomPos);
}

void ArenaRankSceneMgr::SliderMove(float value) {
  float target = m_cameraBottomPos + (m_cameraTopPos - m_cameraBottomPos) * value;
  MoveCameraAndUI(target - m_sceneGO->LocalPosition().y, false);
}

// The ladder follows the finger.
void ArenaRankSceneMgr::OnDragCameraMove(float pixels) {
  MoveCameraAndUI(m_mouseMoveEvent->GetOnePixelY() * -ladderSpeed * pixels, true);
}

void ArenaRankSceneMgr::MoveCameraAndUI(float dy, bool isDragged) {
  Vec3 from = m_sceneGO->Position();
  // Cut down to what the limits allow: at height 11 with the top at 12, a move of 3 becomes 1. The
  // own podium gets the same cut move, or it would drift away from the camera at either end.
  dy = Clamp(from.y + dy, m_cameraBottomPos, m_cameraTopPos) - from.y;
  m_localPlayer->MoveY(dy);
  m_sceneGO->SetPosition(from + Vec3{0, dy, 0});
  // Comes last because the owner reads the new positions in this call.
  m_moveYCall(isDragged);
}

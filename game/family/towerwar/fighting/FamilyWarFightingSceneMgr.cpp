/*
 * Loads the battlefield scene, puts the holders' models into its towers, and turns pointer input
 * into camera moves and taps on scene objects. LoadScene has to finish before SetTower or
 * GetTowerPos can find a tower: OnLoaded collects the camera and the towers first and tells the
 * caller afterwards. A press decides whether the gesture belongs to the scene, and the moves and
 * the release that follow go by that decision. Dragging and rolling both change the camera's
 * position, clamp it with CheckCameraBorder and then report through a callback.
 */
#include "game/family/towerwar/fighting/FamilyWarFightingSceneMgr.h"

#include "engine/base/Numbers.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/stage/BoxCollider.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Raycast.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"
#include "game/core/VornCore.h"
#include "game/scene/LevelMgr.h"
#include "game/ui/LoadingUIMgr.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

using Belong = EFamilyWarFightingTowerBelong;

namespace {

constexpr const char* SCENENAME = "Scene_JunTuanPVP";
constexpr float highest = 550, lowest = 336, zoomStep = 10;
// The order is x1, x0, z1, z0, so the larger bound of each pair comes first.
constexpr FamilyWarFightingSceneMgr::Limits whenLowest{204, -196, 280, 60}, whenHighest{12, -4, 310, 298};

// Blends the two sets of limits linearly by height. At 443, halfway between 336 and 550, share is
// 0.5, which gives x from -100 to 108 and z from 179 to 295.
FamilyWarFightingSceneMgr::Limits LimitsAt(float height) {
  float share = (highest - height) / (highest - lowest);
  auto between = [=](float high, float low) { return high - (high - low) * share; };
  return {between(whenHighest.x1, whenLowest.x1), between(whenHighest.x0, whenLowest.x0),
          between(whenHighest.z1, whenLowest.z1), between(whenHighest.z0, whenLowest.z0)};
}

}  // namespace

// --- A tower.

FamilyWarSceneTower::FamilyWarSceneTower(Ref<GameObject> root)
    : m_root(root), m_LPos(root->Find("L")), m_RPos(root->Find("R")) {
  // A tap finds its object with a ray, which needs a collider to hit; a tower that brings its own
  // keeps it.
  if (!root->Get<BoxCollider>()) root->Add<BoxCollider>()->size = {1, 4, 1};
}

// A held tower has its holder's model on its holder's side; a free one lies on the side of the enemy.
void FamilyWarSceneTower::SetTower(Belong belong, bool leftIsMine) {
  // These towers never get a model, whoever holds them.
  if (m_root->Name().Contains("tower0")) return;
  ::Destroy(std::exchange(m_tower, nullptr));
  // Comparing the two booleans covers both layouts: my tower with leftIsMine false gives false, so
  // it stands on the right, and the enemy's then gives true and stands on the left.
  bool isLeft = (belong == Belong::MyTeam) == leftIsMine;
  // With leftIsMine true, an enemy's tower4 yields "Scene_JunTuanPVP_TowerR_m", while a free one
  // yields "Scene_JunTuanPVP_Tower_m", without a letter for the side.
  Text model = Str("Scene_JunTuanPVP_Tower",
                   belong == Belong::None ? ""
                   : isLeft               ? "L"
                                          : "R",
                   m_root->Name().Contains("tower4") ? "_m" : "");
  m_tower = PubMethod::GetInstanceGObyPath(model, isLeft ? m_LPos : m_RPos);
}

// Removes only the model that SetTower made; the root came with the scene and is left alone.
void FamilyWarSceneTower::Destroy() {
  ::Destroy(std::exchange(m_tower, nullptr));
}

// --- The scene.

FamilyWarFightingSceneMgr::FamilyWarFightingSceneMgr() : m_mouseMgr(New<MouseMgr>(this)) {
  if (auto ui = VornCore::GetInstance()->GetUICameraGO()) m_uiCamera = ui->Get<Camera>();
}

// Clearing m_mouseMgr also serves as the sign by which OnLoaded knows that the player has left, so
// it must stay null from here on.
void FamilyWarFightingSceneMgr::Destroy() {
  m_mouseMgr = nullptr;
  OnClickSceneGo = nullptr;
  OnRolled = OnMoved = nullptr;
  m_loaded = nullptr;
  // The list is null if the scene never finished loading, and the exchange makes a second call
  // harmless.
  if (auto towers = std::exchange(m_familyWarSceneTowerList, nullptr)) {
    for (const auto& tower : towers) tower->Destroy();
  }
}

void FamilyWarFightingSceneMgr::Update(double time) {
  if (m_mouseMgr) m_mouseMgr->Update(time);
}

void FamilyWarFightingSceneMgr::LoadScene(Callback<Text> onlevelLoaded) {
  m_loaded = onlevelLoaded;
  LoadingUIMgr::GetInstance()->ShowLoading(true, true);
  // The loading screen goes away also when the player has left meanwhile, and nobody else holds this.
  auto levels = VornCore::GetInstance()->GetLevelMgr();
  auto loaded = [me = Ref<FamilyWarFightingSceneMgr>(this)](Text scene) { me->OnLoaded(scene); };
  levels->LoadTargetLevelAsync(SCENENAME, {levels.Get(), loaded});
}

// Runs once the level is there. The towers are collected before the caller is told, so that it can
// already call SetTower from its callback.
void FamilyWarFightingSceneMgr::OnLoaded(Text scene) {
  if (m_mouseMgr) {  // else the player has left
    if (auto parent = World::FindAny("Towers")) {
      m_camera = parent->Parent()->FindComponent<Camera>("Camera");  // the UI has one of that name, too
      m_familyWarSceneTowerList = m_familyWarSceneTowerList.New();
      for (const auto& tower : parent->Children())
        m_familyWarSceneTowerList.Add(New<FamilyWarSceneTower>(tower));
    }
    // The caller is told even if the scene has no "Towers"; the list then stays null and Find
    // returns nothing.
    if (auto loaded = std::exchange(m_loaded, nullptr)) loaded(scene);
  }
  LoadingUIMgr::GetInstance()->ShowLoading(false, true);
}

// Matches by the object's name in the scene, which has to equal scenePosName exactly. Gives null
// for null data, before the scene has loaded and after Destroy.
Ref<FamilyWarSceneTower> FamilyWarFightingSceneMgr::Find(const Ref<FamilyWarFightingTowerData>& data) const {
  if (!data || !m_familyWarSceneTowerList) return nullptr;
  return m_familyWarSceneTowerList.Find([name = data->scenePosName()](const Ref<FamilyWarSceneTower>& tower) {
    return tower->gameObject()->Name() == name;
  });
}

void FamilyWarFightingSceneMgr::SetTower(const Ref<FamilyWarFightingTowerData>& data, bool leftIsMine) {
  if (auto tower = Find(data)) tower->SetTower(data->belong(), leftIsMine);
}

// Projects a point 26 units along z from the tower, not its centre. An unknown tower gives the
// zero vector, which a caller can't tell from a real position by itself.
Vec3 FamilyWarFightingSceneMgr::GetTowerPos(const Ref<FamilyWarFightingTowerData>& data) const {
  constexpr Vec3 doorstep = {0, 0, 26};
  auto tower = Find(data);
  if (!tower) return {};
  return PubMethod::WorldPosToScreenPos(m_camera, m_uiCamera, tower->gameObject()->Position() + doorstep);
}

// --- Fingers.

void FamilyWarFightingSceneMgr::OnMouseDown() {
  // Decided once per press, so a gesture that began on a widget stays the widget's even if the
  // pointer leaves it.
  m_isForScene = !UICamera::HoveredWidget();
  m_downPos = m_lastMousePos = Input::PointerPosition();
}

// Whoever has moved the camera doesn't mean the tower that he took hold of.
void FamilyWarFightingSceneMgr::OnMouseUp() {
  constexpr float stillATap = 10;
  // The distance is taken from where the press began; exactly 10 still counts as a tap.
  if (!m_camera || !m_isForScene || Distance(Input::PointerPosition(), m_downPos) > stillATap) return;
  if (auto hit = VNCommonFunc::GetCameraHitInfo(m_camera)) OnClickSceneGo(hit->object->Name());
}

void FamilyWarFightingSceneMgr::OnMouseDownMove(Vec3, Vec3 curPos) {
  if (!m_isForScene || UICamera::HoveredWidget()) return;
  // The exchange yields the step since the last move and stores the new position at once. The
  // factor turns screen pixels into UI units: with 0.5, a step of (10, -4) becomes (5, -2).
  Vec3 moved = (curPos - std::exchange(m_lastMousePos, curPos)) * UIRoot::GetPixelSizeAdjustment();
  if (!m_camera || (moved.x == 0 && moved.y == 0)) return;
  auto camera = m_camera->Owner();
  // The screen's y goes to the world's z, so dragging leaves the height as it is.
  camera->SetPosition(camera->Position() + Vec3{moved.x, 0, moved.y});
  CheckCameraBorder();
  OnMoved();
}

void FamilyWarFightingSceneMgr::OnMouseRoll(float mouseRoll) {
  if (UICamera::HoveredWidget() || !m_camera) return;
  // Nearer, the camera looks at the same place from farther ahead.
  constexpr float ahead = whenLowest.z1 + whenLowest.z0 - (whenHighest.z1 + whenHighest.z0) / 2;
  auto camera = m_camera->Owner();
  Vec3 position = camera->Position();
  // Only the sign of mouseRoll counts, a positive one bringing the camera down by 10. The clamp
  // shortens the last step: from 340 it ends at 336, not 330.
  float height = Clamp(position.y + (mouseRoll > 0 ? -zoomStep : zoomStep), lowest, highest);
  position.z += std::abs(ahead) * (height - position.y) / (highest - lowest);
  position.y = height;
  camera->SetPosition(position);
  // The limits depend on the height, so a place that was allowed before the zoom may lie outside
  // them now: x spans 400 units at the lowest height but only 16 at the highest.
  CheckCameraBorder();
  OnRolled();
}

// Reads the height from the camera itself, so a new height has to be set before this is called.
void FamilyWarFightingSceneMgr::CheckCameraBorder() {
  if (!m_camera) return;
  auto camera = m_camera->Owner();
  Vec3 position = camera->Position();
  Limits limits = LimitsAt(position.y);
  position.x = Clamp(position.x, limits.x0, limits.x1);
  position.z = Clamp(position.z, limits.z0, limits.z1);
  camera->SetPosition(position);
}

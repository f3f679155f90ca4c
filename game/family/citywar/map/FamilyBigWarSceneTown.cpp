/*
 * Drives one town object of the scene: it switches parts found in it by name and makes plates that
 * float over it on the screen. SetTown has to come first, as it brings the cameras and the table
 * row that the name, the plates and the fighting check rely on. After that each refresh updates
 * one aspect, and the plates are put in place again whenever the camera moves. Swapping in or out
 * turns the renderers on or off together with the plates. The variant across servers differs in
 * what its plate says and where it hangs.
 */
#include "game/family/citywar/map/FamilyBigWarSceneTown.h"

#include "abi/CityWarRecords.h"
#include "engine/base/Numbers.h"
#include "engine/stage/BoxCollider.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Renderer.h"
#include "engine/stage/TextMesh.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextureWidget.h"
#include "game/core/VornCore.h"
#include "game/family/citywar/FamilyBigWarDataHelper.h"
#include "game/resources/GameResourceMgr.h"
#include "game/scene/plates/CoversSigns.h"
#include "game/scene/plates/PlateOverScene.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

constexpr float nearScale = 1, farScale = 0.3f, nearDis = 130, farDis = 500;  // of what floats over it
constexpr int noTimer = -1;

// Of the sign before it.
struct Look {
  // The plate is the name of a background, and the ink is a colour in hexadecimal that goes in
  // brackets before the caption.
  const char *plate, *ink;
};
// A state other than the three tested here gets the hostile look. The looks are static, so the
// reference stays valid after the return.
const Look& LookOf(ETownState state) {
  static const Look own = {"Row_Own", "9cf08c"}, attacked = {"Row_Chosen", "ffe6a8"},
                    hostile = {"Row", "ff9a80"}, declared = {"Row", "ffd070"};
  return state == ETownState::eOccupy    ? own
         : state == ETownState::eDefense ? attacked
         : state == ETownState::eDeclare ? declared
                                         : hostile;
}

void SetActive(const Ref<GameObject>& object, bool active) {
  if (object) object->SetActive(active);
}

}  // namespace

FamilyBigWarSceneTown::FamilyBigWarSceneTown(Ref<GameObject> root)
    : m_root(root),
      m_townInfoShow(root->Find("TownInfoShow")),
      m_flagRed(root->Find("Flag_Red")),
      m_flagGreen(root->Find("Flag_Green")),
      m_selectFxu(root->Find("FX_MapZCJ_bian")) {
  // A box already on the object is used again and resized. It is 15 high with its centre at 5, so
  // it reaches from 2.5 below the root to 12.5 above it.
  auto collider = root->GetOrAdd<BoxCollider>();
  collider->size = {40, 15, 40};
  collider->centre = {0, 5, 0};
  // The flags stay hidden until RefreshTownState decides on them, and the selection effect until
  // ShowSelectFxu.
  for (const auto& hidden : {m_flagRed, m_flagGreen, m_selectFxu}) SetActive(hidden, false);
}

// Only the two plates and the smoke were made by this class, so only they are destroyed. The rest
// belongs to the scene and is merely let go. Most methods test for null and then do nothing.
void FamilyBigWarSceneTown::Destroy() {
  for (auto* own : {&m_attackGO, &m_townInfoObj, &m_fxuSmoke}) ::Destroy(std::exchange(*own, nullptr));
  m_root = m_townInfoShow = m_townNameObj = m_flagRed = m_flagGreen = m_selectFxu = nullptr;
  m_sceneCamera = m_uiCamera = nullptr;
  m_townData = nullptr;
  m_renders = nullptr;
}

void FamilyBigWarSceneTown::SetTown(Ref<FamBigWarTownSimpleCsvData> townCsvData, Ref<Camera> sceneCamera,
                                    Ref<Camera> uiCamera) {
  m_townData = townCsvData;
  m_sceneCamera = sceneCamera;
  m_uiCamera = uiCamera;
  // Has to follow the assignment of m_townData, from which the name's place in the picture is
  // read.
  InitTownNameUIInfo();
}

// Its sign has its name in letters; a picture of all names, if there were one, would show its part there.
void FamilyBigWarSceneTown::InitTownNameUIInfo() {
  // Once the name object has been found, later calls of SetTown leave it as it is.
  if (m_townNameObj || !m_root || !m_townData) return;
  constexpr float unit = 0.0001f;
  m_townNameObj = m_root->Find("Scene_Scene_BigWar_ZT");
  auto renderer = m_townNameObj ? m_townNameObj->Get<Renderer>() : nullptr;
  auto names = VornCore::GetInstance()->GetResourceMgr()->GetResourceByPath<Material>(
      "FamilyBigWarSceneRes/Scene_BigWar_MapZT");
  // The text holds x and y in ten-thousandths of the picture: "2500;5000" becomes the offset 0.25,
  // -0.5. With fewer than two parts, or a part that is no number, the material stays unchanged.
  auto parts = m_townData->shaderOffset.Split(";");
  if (!renderer || !names || parts.Count() < 2) return;
  auto x = ParseInt32(parts[0]), y = ParseInt32(parts[1]);
  if (!x || !y) return;
  // The loaded material is shared, so each town shifts a copy; otherwise the last offset set would
  // hold for all of them.
  auto own = names->Copy();
  own->SetTextureOffset({static_cast<float>(*x) * unit, -static_cast<float>(*y) * unit});
  renderer->SetSharedMaterial(own);
}

void FamilyBigWarSceneTown::RefreshTownState(ETownState townState) {
  if (auto sign = m_root ? m_root->FindComponent<TextMesh>("Scene_Scene_BigWar_ZT") : nullptr) {
    const Look& look = LookOf(townState);
    Text state = FamilyBigWarDataHelper::GetTownStatusShowStr(townState);
    sign->plate = look.plate;
    // An empty state stays empty, so that no bare colour code is left in the caption.
    sign->caption = state.IsEmpty() ? state : Str("[", look.ink, "]", state);
  }
  if (!m_flagRed || !m_flagGreen) return;
  // The flags belong to the stage EBW_Pre alone: red for a town in eDefense, green for one in
  // eDeclare. In any other stage or state both are hidden, so a change of stage needs a new call
  // too.
  bool isDeclaring = FamilyBigWarDataHelper::CheckInState(EActState::EBW_Pre);
  m_flagRed->SetActive(isDeclaring && townState == ETownState::eDefense);
  m_flagGreen->SetActive(isDeclaring && townState == ETownState::eDeclare);
}

// --- What floats over it.

// It goes with the name before the town: over a town that lies below the picture it would float alone.
Ref<GameObject> FamilyBigWarSceneTown::MakePlate(const char* path) {
  auto plate = m_root ? PubMethod::OnScreen(path) : nullptr;
  if (auto fading = plate ? plate->Get<FadesWhenCovered>() : nullptr)
    fading->GoWith(m_townNameObj ? m_townNameObj->Get<FadesWhenCovered>() : nullptr);
  return plate;
}

// Puts the follower where the target appears on the screen, then shifts it by offsetY in its own
// local units, and scales it by distance if asked. Without a follower or target nothing happens.
void FamilyBigWarSceneTown::RefreshUIObjPos(const Ref<GameObject>& follower, const Ref<GameObject>& target,
                                            float offsetY, bool doScale) {
  if (!follower || !target) return;
  PlaceOverScene(follower, m_sceneCamera, target->Position());
  follower->SetLocalPosition(follower->LocalPosition() + Vec3{0, offsetY, 0});
  if (!doScale || !m_root || !m_sceneCamera) return;
  float distance = Distance(m_root->Position(), m_sceneCamera->Owner()->Position());
  // This is 1 at nearDis and 0 at farDis. At a distance of 315 it is 0.5, which gives a scale of
  // 0.3 + 0.7 * 0.5 = 0.65. Up to 130 the scale is simply 1.
  float near = 1 - (distance - nearDis) / (farDis - nearDis);
  float scale = distance <= nearDis ? nearScale : farScale + (nearScale - farScale) * near;
  follower->SetLocalScale({scale, scale, scale});
}

void FamilyBigWarSceneTown::RefreshUIObjPos() {
  RefreshUIObjPos(m_townInfoObj, m_townInfoShow, 0, true);
  RefreshUIObjPos(m_attackGO, m_root, 0, true);
}

void FamilyBigWarSceneTown::RefreshTownInfoUIInfo(const Ref<PFamWarSimpleInfoOne>& simpleInfo) {
  // A chairman's id of 0 or less means that nobody governs the town, and its plate is removed.
  if (!simpleInfo || simpleInfo->ChairmanPlayerId <= 0) return DropPlate();
  // The plate is made when first needed and then filled anew on each call.
  if (!m_townInfoObj && m_townInfoShow) m_townInfoObj = MakePlate("FamilyBigWar/FamilyBigWarSceneTownInfo");
  if (!m_townInfoObj) return;
  m_townInfoObj->SetActive(true);
  int head = simpleInfo->ChairmanHead;
  if (auto icon = m_townInfoObj->FindComponent<TextureWidget>("Texture_HeadIcon"))
    icon->SetMaterial(PubMethod::GetPlayerIconMaterialById(head));
  auto box = m_townInfoObj->FindComponent<Sprite>("Sprite_HeadBox");
  if (box) box->SetSpriteName(PubMethod::GetPlayerHeadBoxName(PlayerHeadBoxType::headBox, head));
  if (auto level = m_townInfoObj->FindComponent<Sprite>("Sprite_LevelBox"))
    level->SetSpriteName(PubMethod::GetPlayerHeadBoxName(PlayerHeadBoxType::levelBox, head));
  PubMethod::SetPlayerHeadBoxAtlas(head, box, nullptr);
  Widgets::SetText(m_townInfoObj, "Label_UserLevel", Str(simpleInfo->ChairmanLevel));
  Widgets::SetName(m_townInfoObj, "Label_Owner", simpleInfo->ChairmanName);
  // Puts the plate in place at once, as the camera may not move for a while.
  RefreshUIObjPos(m_townInfoObj, m_townInfoShow, 0, true);
}

void FamilyBigWarSceneTown::ShowTownInfoUIObj(bool show) {
  SetActive(m_townInfoObj, show);
}

// Hidden, it would come back with the next flight of the camera.
void FamilyBigWarSceneTown::DropPlate() {
  ::Destroy(std::exchange(m_townInfoObj, nullptr));
}

// Hiding by force goes before the real state. Otherwise the plate is made at the first fight and
// from then on only switched, so a town that never fights has none.
void FamilyBigWarSceneTown::RefreshAttackStatus(bool forceHide) {
  if (forceHide) return SetActive(m_attackGO, false);
  bool isFighting = m_townData && FamilyBigWarDataHelper::CheckTownIsFighingByID(m_townData->townID);
  if (isFighting && !m_attackGO && m_uiCamera)
    m_attackGO = MakePlate("FamilyBigWar/FamilyBigWarSceneTownAttackGo");
  SetActive(m_attackGO, isFighting);
  RefreshUIObjPos(m_attackGO, m_root, 0, true);
}

// --- Effects.

void FamilyBigWarSceneTown::ShowSelectFxu(bool active) {
  SetActive(m_selectFxu, active);
}

void FamilyBigWarSceneTown::ShowSmokeFXU(bool show, float during) {
  if (!show) return SetActive(m_fxuSmoke, false);
  // The effect hangs under the town and is made at the first show; later calls switch the same one
  // on again.
  if (!m_fxuSmoke && m_root) m_fxuSmoke = PubMethod::GetInstanceGObyPath("FXU_YanHua", m_root);
  SetActive(m_fxuSmoke, true);
  m_timerID = TimerHelper::SetTimer({this, [this] { SetActive(m_fxuSmoke, false); }}, during);
}

// --- Coming and going.

const List<Ref<Renderer>>& FamilyBigWarSceneTown::Renderers() {
  // Gathered once and kept: renderers that come under the town after the first call are not in the
  // list. Without a root the list is empty, not null.
  if (!m_renders) m_renders = m_root ? m_root->All<Renderer>(true) : m_renders.New();
  return m_renders;
}

// Looks for a renderer in the wrong state and is true if there is none. Renderers that are gone
// are passed over, and an empty list counts as complete both ways.
bool FamilyBigWarSceneTown::AreRenderers(bool enabled) {
  return Renderers().FindIndex([=](const auto& one) { return one && one->IsEnabled() != enabled; }) < 0;
}

void FamilyBigWarSceneTown::Swap(bool in) {
  for (const auto& renderer : Renderers()) {
    if (renderer) renderer->SetEnabled(in);
  }
  // On the way in this asks again whether the town is fighting, so a fight that began or ended
  // while it was out of sight is shown correctly.
  ShowUIObj(in);
}

// Half the size of the bounds, measured from the centre: a town 40 wide gives 20. Without a
// renderer on "Town" it is zero.
Vec3 FamilyBigWarSceneTown::GetExtends() {
  auto town = m_root ? m_root->FindComponent<Renderer>("Town") : nullptr;
  return town ? town->GetBounds().Size() / 2 : Vec3();
}

// --- Across servers.

void FamCrossBigWarSceneTown::RefreshTownInfoUIInfo(const Ref<PFamWarSimpleInfoOne>& simpleInfo) {
  // Here an empty family name means that the town has no owner.
  if (!simpleInfo || simpleInfo->WinnerFamilyName.IsEmpty()) return DropPlate();
  if (!m_townInfoObj && m_townInfoShow)
    m_townInfoObj = MakePlate("FamCrossBigWar/FamilyCrossWarSceneTownInfo");
  if (!m_townInfoObj) return;
  m_townInfoObj->SetActive(true);
  Widgets::SetText(
      m_townInfoObj, "Label_FamilyName",
      FamilyBigWarDataHelper::GetNameWithServer(simpleInfo->WinnerFamilyName, simpleInfo->ServerId));
  RefreshUIObjPos();
}

void FamCrossBigWarSceneTown::RefreshUIObjPos() {
  // The plate hangs 30 below its point and keeps its size at any distance. The base has to be
  // named, because the override hides its overload with four parameters.
  FamilyBigWarSceneTown::RefreshUIObjPos(m_townInfoObj, m_townInfoShow, -30, false);
}

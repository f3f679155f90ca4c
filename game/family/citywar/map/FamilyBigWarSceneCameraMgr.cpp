/*
 * Moves the camera over the war map by drag, glide, roll and flight. Update feeds the MouseMgr,
 * whose reports arrive at the OnMouse methods; these move the camera at once and then hold it
 * within borders that depend on its height. Flights go through the CameraTween instead and lock
 * the fingers out until CameraMoveCallback runs. The last place is noted in m_view, from which a
 * later camera can start. Destory has to be called at the end, as it unhooks this from the
 * camera's components.
 */
#include "game/family/citywar/map/FamilyBigWarSceneCameraMgr.h"

#include <numbers>

#include "engine/input/Input.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Raycast.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"
#include "game/core/VornCore.h"
#include "game/scene/camera/CameraTween.h"
#include "game/ui/VNCommonFunc.h"

namespace {

constexpr float leastGlide = 20;  // pixels
constexpr float longFlight = 1, shortFlight = 0.1f;

// Between two rectangles, edge by edge.
RectData Between(const RectData& near, const RectData& far, float part) {
  // Part 0 gives a and part 1 gives b: from 10 to 30, a part of 0.25 gives 30 - 20 * 0.75 = 15.
  auto edge = [=](float a, float b) { return b - (b - a) * (1 - part); };
  return {edge(near.leftEdge, far.leftEdge), edge(near.rightEdge, far.rightEdge),
          edge(near.bottomEdge, far.bottomEdge), edge(near.topEdge, far.topEdge)};
}

// Rotation and field of view are the camera's own, so the two ends of a flight differ only in
// place.
Ref<CameraTween::CameraData> ViewFrom(const Camera& camera, Vec3 place) {
  auto view = New<CameraTween::CameraData>();
  view->Position = place;
  view->Quaternion = camera.Owner()->Rotation();
  view->FieldOfView = camera.fieldOfView;
  return view;
}

}  // namespace

FamilyBigWarSceneCameraMgr::FamilyBigWarSceneCameraMgr(Ref<GameObject> camera)
    : m_camera(camera->Get<Camera>()), m_config(camera->GetOrAdd<CameraConfigComp>()) {
  if (auto ui = VornCore::GetInstance()->GetUICameraGO()) m_uiCamera = ui->Get<Camera>();
  if (!m_camera) return;
  m_tweener = camera->GetOrAdd<CameraTween>();
  camera->SetEuler(m_config->InitiateRotation);
  camera->SetPosition(m_view.IsAsLeft() ? m_view.Get() : m_config->InitiatePosition);
  // Read only after the configured rotation is set, because ChangeYAxis reckons with this angle.
  m_initAngleX = camera->Euler().x;
}

void FamilyBigWarSceneCameraMgr::OnNew() {
  m_mouseMgr = New<MouseMgr>(this);
  m_config->SetCameraMgr(this);
  if (m_tweener) m_tweener->SetFinished({this, &FamilyBigWarSceneCameraMgr::CameraMoveCallback});
}

void FamilyBigWarSceneCameraMgr::Destory() {
  // The tweener and the config sit on the camera's object and can outlive this, so they must let
  // go of it first.
  if (m_tweener) m_tweener->SetFinished(nullptr);
  if (m_config) m_config->SetCameraMgr(nullptr);
  m_tweener = nullptr, m_mouseMgr = nullptr, m_camera = nullptr, m_config = nullptr;
  OnMouseClick = nullptr, OnClickCameraMoveFinish = nullptr;
  OnRoll = OnMove = OnCameraMoveFinish = nullptr;
}

void FamilyBigWarSceneCameraMgr::HideCamera(bool bHide) {
  if (m_camera) m_camera->SetEnabled(!bHide);
}

Rect FamilyBigWarSceneCameraMgr::GetSceneBounds() const {
  Vec2 size = m_config->SceneMax - m_config->SceneMin;
  return {m_config->SceneMin.x, m_config->SceneMin.y, size.x, size.y};
}

void FamilyBigWarSceneCameraMgr::Update(double time) {
  m_time += time;
  if (!m_lockMouse && m_mouseMgr) m_mouseMgr->Update(m_time);
  if (!m_needDrag) return;
  // The step uses the speed before it is slowed. Each frame takes a tenth off, and the glide ends
  // once neither axis exceeds leastGlide: from 100 pixels, sixteen frames move the camera and the
  // next one, at about 18.5, stops it.
  Vec2 step = m_moveInertia * static_cast<float>(time);
  m_needDrag = std::abs(m_moveInertia.x) > leastGlide || std::abs(m_moveInertia.y) > leastGlide;
  m_moveInertia = m_needDrag ? m_moveInertia * 0.9f : Vec2();
  if (m_needDrag) MoveCamera(step);
}

// --- Fingers.

bool FamilyBigWarSceneCameraMgr::IsTouchValid() const {
  return !UICamera::HoveredWidget() && m_touchValid && !m_lockMouse;
}

void FamilyBigWarSceneCameraMgr::OnMouseDown() {
  // A touch that begins over a widget or during a flight is ignored until the next one begins.
  m_breakMove = !IsTouchValid();
  if (m_breakMove) return;
  m_lastMousePos = m_downMousePos = Input::PointerPosition().XY();
  m_needDrag = false;
}

void FamilyBigWarSceneCameraMgr::OnMouseDownMove(Vec3 downPos, Vec3 curPos) {
  if (!IsTouchValid() || m_breakMove) return;
  // Counts from the last report, not from the start of the touch, or the way would be added again
  // and again.
  Vec2 moved = curPos.XY() - std::exchange(m_lastMousePos, curPos.XY());
  if (moved == Vec2()) return;
  MoveCamera(moved);
  // The whole way since the finger came down, which Update then takes as pixels per second.
  m_moveInertia = (curPos - downPos).XY();
}

void FamilyBigWarSceneCameraMgr::OnMouseUp() {
  if (m_breakMove || !IsTouchValid()) return;
  m_needDrag = true;
  // Only start and end are compared: a slip of 3 by 4 pixels has length 5 and still counts as a
  // touch with the usual ClickRankge.
  bool isTouch = (Input::PointerPosition().XY() - m_downMousePos).Length() <= ClickRankge;
  if (!m_camera || !isTouch) return;
  if (auto hit = VNCommonFunc::GetCameraHitInfo(m_camera)) OnMouseClick(hit->object->Name());
}

void FamilyBigWarSceneCameraMgr::OnMouseRoll(float mouseRoll) {
  if (!IsTouchValid()) return;
  // Keeps the rest of this touch from dragging the map, starting a glide or choosing a town.
  m_breakMove = true;
  if (m_camera) {
    auto object = m_camera->Owner();
    object->SetPosition(
        ChangeYAxis(object->Position().y + (mouseRoll > 0 ? -m_config->ZoomDelta : m_config->ZoomDelta)));
    CheckCameraBorder();
  }
  OnRoll();
}

// --- Ways of the camera.

void FamilyBigWarSceneCameraMgr::MoveCamera(Vec2 pixels) {
  if (!m_camera) return;
  float scale = m_config->MoveScale > 0 ? m_config->MoveScale : 1;
  Vec2 way = pixels * (UIRoot::GetPixelSizeAdjustment() * scale);
  // The camera goes against the finger, so that the ground goes with it; up on the screen is z on
  // the ground.
  m_camera->Owner()->SetPosition(m_camera->Owner()->Position() - Vec3{way.x, 0, way.y});
  CheckCameraBorder();
  OnMove();
}

Vec3 FamilyBigWarSceneCameraMgr::ChangeYAxis(float y) const {
  Vec3 place = m_camera->Owner()->Position();
  // Clamped first, so the shift in z below fits the height that is really reached, and is nil at
  // the end of the range.
  float height = Clamp(y, m_config->RangeY.x, m_config->RangeY.y);
  float slope = std::tan(m_initAngleX * std::numbers::pi_v<float> / 180);
  return {place.x, height, (place.y - height) * slope + place.z};
}

void FamilyBigWarSceneCameraMgr::CheckCameraBorder() {
  if (!m_camera) return;
  Vec3 place = m_camera->Owner()->Position();
  Vec2 heights = m_config->RangeY;
  // With heights from 20 to 60, a camera at 30 has a part of 0.25. The two ends of RangeY must
  // differ, as their distance is the divisor.
  RectData edges = Between(m_config->EdgeNearRectData, m_config->EdgeFarRectData,
                           (place.y - heights.x) / (heights.y - heights.x));
  place.x = Clamp(place.x, edges.leftEdge, edges.rightEdge);
  place.z = Clamp(place.z, edges.bottomEdge, edges.topEdge);
  m_camera->Owner()->SetPosition(place);
  NoteView();
}

void FamilyBigWarSceneCameraMgr::NoteView() {
  if (m_camera) m_view = m_camera->Owner()->Position();
}

void FamilyBigWarSceneCameraMgr::MoveToTown(Vec3 townPos, Text townPosName, bool fastMove) {
  if (!m_camera) return;
  Vec3 beside = m_config->NearTownLerpPos;
  Vec3 place = {townPos.x + beside.x, m_config->RangeY.x, townPos.z + beside.z};
  // Must be set before the move, since CameraMoveCallback takes the name from here, in a fast move
  // even before this returns.
  m_curClickTownName = townPosName;
  if (fastMove) {
    m_camera->Owner()->SetPosition(place);
    return CameraMoveCallback();
  }
  bool isFar = Distance(m_camera->Owner()->Position(), place) >= FastMoveMinDistance;
  FlyTo(place, isFar ? longFlight : shortFlight);
}

bool FamilyBigWarSceneCameraMgr::IsFar() const {
  return m_camera && m_camera->Owner()->Position().y >= m_config->RangeY.y;
}

void FamilyBigWarSceneCameraMgr::MoveCameraToFarNear() {
  if (!m_camera) return;
  auto [near, far] = m_config->RangeY;
  float height = m_camera->Owner()->Position().y, target = IsFar() ? near : far;
  // The time is the share of the range still to go: from 30 up to 60, in a range of 20 to 60, it
  // takes 0.75 seconds.
  FlyTo(ChangeYAxis(target), std::abs(target - height) / (far - near));
  // No town is announced on arrival, only the arrival itself.
  m_curClickTownName = "";
}

void FamilyBigWarSceneCameraMgr::FlyTo(Vec3 place, float seconds) {
  // A flight under way is not replaced; a new one has to wait until CameraMoveCallback unlocks.
  if (m_lockMouse || !m_tweener) return;
  m_tweener->from = ViewFrom(*m_camera, m_camera->Owner()->Position());
  m_tweener->to = ViewFrom(*m_camera, place);
  m_tweener->SetDuration(seconds > 0 ? seconds : shortFlight);
  m_tweener->ResetToBeginning();
  m_tweener->PlayForward();
  m_lockMouse = true;
}

void FamilyBigWarSceneCameraMgr::CameraMoveCallback() {
  // Lock and name are cleared before anyone is told, so a handler can start the next flight
  // without losing its lock or its town.
  m_lockMouse = false;
  NoteView();
  Text town = std::exchange(m_curClickTownName, "");
  if (!town.IsEmpty()) OnClickCameraMoveFinish(town);
  OnCameraMoveFinish();
}

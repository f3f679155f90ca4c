/*
 * Makes one camera for a scene and places it from a fixed starting position and turn plus the
 * position it is given. For picks the settings by level, and both constructors hand them to
 * CreateCamera. The zoom is one number from 0 to 1: SetFov changes it, and SetFollowPos turns it
 * into field of view, turn and position before rectCamera holds the result within the scene's
 * edges. ShowTalkAt and SetPVPFollowPos leave out those edges and the player's zoom.
 */
#include "game/lobby/scene/LobbyCameraMgr.h"

#include <cmath>
#include <numbers>

#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/pvp/mines/MineCameraInfo.h"
#include "game/scene/LevelIdx.h"
#include "game/scene/LevelMgr.h"
#include "game/scene/SceneRectDataMap.h"
#include "game/scene/camera/CameraAdapter.h"
#include "game/scene/camera/CameraFollow.h"
#include "game/ui/pubmethod/Templates.h"

namespace {

constexpr float sensitivityFov = 2;

// How far a camera sees at that distance, to either side and up and down.
Vec2 SeenAround(float fieldOfView, float distance) {
  constexpr float halfTurn = 180;
  // Half the angle, in radians, gives half the height; the aspect makes the width of it.
  float high = std::tan(fieldOfView / 2 * std::numbers::pi_v<float> / halfTurn) * distance;
  return {high * CameraAdapter::designAspect, high};
}

}  // namespace

Ref<LobbyCameraMgr> LobbyCameraMgr::For(LevelIdx level) {
  if (level == LevelIdx::LOBBY) return New<LobbyCameraMgr>();
  if (level == LevelIdx::FAMILY) {
    return New<LobbyCameraMgr>("Looby3DCamera", Vec3{20, 33, 46}, Vec3{0, 6.4f, 14}, Vec3{17, -180, 0},
                               Color());
  }
  auto mine = MineCameraInfo::PlunderPlaceInfo();
  return New<LobbyCameraMgr>("Mine3DCamera", mine.m_fov, mine.m_pos, mine.m_rot, Color());
}

LobbyCameraMgr::LobbyCameraMgr() {
  // So low that houses and people fill the picture, and the pavement doesn't.
  constexpr Vec3 widePos = {0, 3.4f, 12}, closePos = {0, 4.5f, 8.7f}, wideTurn = {3, -180, 0},
                 closeTurn = {21, -180, 0};
  CreateCamera("Looby3DCamera", {20, 48, 48}, widePos, wideTurn);
  // Differences from wide to close, so subtracting them in full lands on the close values: the
  // turn's -18 taken from 3 gives 21.
  m_lerpPos = widePos - closePos;
  m_lerpRot = wideTurn - closeTurn;
  m_downInTalks = 3.5f;
  m_camera->clear = CameraClear::Sky;
  m_camera->background = Color::FromBytes(216, 159, 137, 5);
  m_camera->far = LobbySceneMgr::m_curIdx == LevelIdx::LOBBY ? 1000 : 500;
  auto far = m_cameraGO->Add<CameraFollow>();
  far->Follower = World::FindAny("Scene_Dating/Sky");  // nobody walks past the moon
  far->SetFollowLerpPosition(widePos);
}

LobbyCameraMgr::LobbyCameraMgr(Text cameraName, Vec3 rangeFov, Vec3 initPos, Vec3 initRotation, Color) {
  CreateCamera(cameraName, rangeFov, initPos, initRotation);
  m_camera->clear = CameraClear::Color;
  m_camera->background = {0, 0, 0, 1};
  m_camera->far = 1000;
}

void LobbyCameraMgr::CreateCamera(Text name, Vec3 rangeFov, Vec3 position, Vec3 rotation) {
  constexpr std::int32_t allButUI = -33;
  m_cameraGO = GameObject::Create(name);
  m_camera = m_cameraGO->Add<Camera>();
  m_cameraGO->Add<CameraAdapter>();
  // -33 has each bit set but bit 5, so the camera leaves out just that layer.
  m_camera->mask = allButUI;
  m_camera->fieldOfView = rangeFov.z;
  m_rangeFov = rangeFov;
  m_initiatePosition = position;
  m_initiateRotation = rotation;
  m_cameraGO->SetPosition(position);
  m_cameraGO->SetEuler(rotation);
}

void LobbyCameraMgr::ShowCamera(bool show) {
  if (m_cameraGO) m_cameraGO->SetActive(show);
}

void LobbyCameraMgr::SetFollowPos(Vec3 position) {
  if (!m_cameraGO || !m_followPlayer) return;
  // Puts back the field of view and turn that ShowTalkAt changed. It must precede rectCamera,
  // which reads the field of view.
  Zoom(m_zoomedIn);
  m_cameraGO->SetPosition(m_initiatePosition + position - m_lerpPos * m_zoomedIn);
  rectCamera();
}

void LobbyCameraMgr::ShowTalkAt(Vec3 position) {
  if (!m_cameraGO) return;
  // Widest for the talk, yet m_zoomedIn stays, so the next SetFollowPos returns to the player's
  // zoom. Zoom also sets the turn, so it has to run before the steeper one is set.
  Zoom(0);
  m_cameraGO->SetEuler(m_initiateRotation + Vec3{m_downInTalks, 0, 0});
  m_cameraGO->SetPosition(m_initiatePosition + position + Vec3{m_asideInTalks, 0, 0});
}

void LobbyCameraMgr::SetPVPFollowPos(Vec3 position) {
  constexpr float aside = 3, mostRight = -4;
  if (!m_cameraGO || !m_followPlayer) return;
  m_cameraGO->SetPosition({std::min(position.x + m_initiatePosition.x + aside, mostRight),
                           position.y + m_initiatePosition.y, m_initiatePosition.z});
}

void LobbyCameraMgr::SetFov(float roll) {
  if (!m_cameraGO || m_lockFov) return;
  // Two degrees as a share of the range: the lobby's 20 to 48 makes 1/14, so 14 steps lead from
  // widest to closest. A roll of 0 counts as wider.
  float step = sensitivityFov / (m_rangeFov.z - m_rangeFov.x);
  m_zoomedIn = Clamp01(m_zoomedIn + (roll > 0 ? step : -step));
  Zoom(m_zoomedIn);
}

void LobbyCameraMgr::Zoom(float closeness) {
  m_camera->fieldOfView = Lerp(m_rangeFov.z, m_rangeFov.x, closeness);
  m_cameraGO->SetEuler(m_initiateRotation - m_lerpRot * closeness);
}

void LobbyCameraMgr::rectCamera() {
  auto table = VNLocalDataManager::GetLocalDataMap<SceneRectDataMap>();
  auto edges =
      table ? table->getDataByName(VornCore::GetInstance()->GetLevelMgr()->loadedLevelName) : nullptr;
  if (!edges) return;
  // A closer one goes on as far as the widest would see, so that it doesn't lose the player.
  float distance = m_initiatePosition.Length();
  // Zero at the widest. In the lobby at 20 degrees, with a distance of about 12.5, the edges move
  // out by some 3.35 in z, and by that times the aspect in x.
  Vec2 on = SeenAround(m_rangeFov.z, distance) - SeenAround(m_camera->fieldOfView, distance);
  Vec3 at = m_cameraGO->Position();
  m_cameraGO->SetPosition({Clamp(at.x, edges->leftEdge - on.x, edges->rightEdge + on.x), at.y,
                           Clamp(at.z, edges->bottomEdge - on.y, edges->topEdge + on.y)});
}

Vec3 LobbyCameraMgr::WorldToScreenPos(Vec3 position) const {
  return PubMethod::WorldPosToScreenPos(m_camera, VornCore::GetInstance()->GetUICameraGO()->Get<Camera>(),
                                        position);
}

void LobbyCameraMgr::Uninitiate() {
  Destroy(m_cameraGO);
}

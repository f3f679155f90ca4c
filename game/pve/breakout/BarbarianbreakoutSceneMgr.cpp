/*
 * Moves the scene's camera sideways, by drags, by button steps or straight to a city. Show must
 * find the camera and the two markers that bound its way; until then the other moves do nothing.
 * Every move ends in LookAt, which also records the place in m_x.
 */
#include "game/pve/breakout/BarbarianbreakoutSceneMgr.h"

#include <algorithm>

#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "game/scene/touches/MouseMoveEvent.h"

namespace {

// Where the camera sees each city in the middle.
constexpr float viewCityCenterBarValue[] = {669, 669, 537, 380, 185, 40, -160, -372, -562, -562};
constexpr float stepsOfRange = 200, unitsOfPixel = 5;

}  // namespace

BarbarianbreakoutSceneMgr::BarbarianbreakoutSceneMgr() : m_mouseMoveEvent(New<MouseMoveEvent>()) {}

void BarbarianbreakoutSceneMgr::Show() {
  auto camera = Camera::Main();
  auto lowest = World::FindActive("CameraPosMin"), highest = World::FindActive("CameraPosMax");
  if (!camera || !lowest || !highest) return;
  m_camera = camera->Owner();
  m_minX = lowest->Position().x;
  m_maxX = highest->Position().x;
  // LookAt uses m_camera, so this can only follow its assignment.
  if (m_x.IsAsLeft()) LookAt(m_x);
  m_mouseMoveEvent->SetWorldCamera(camera);
  m_mouseMoveEvent->SetClickUIMove(false);
  m_mouseMoveEvent->SetMoveXEvent({this, &BarbarianbreakoutSceneMgr::OnDragCameraMove},
                                  (m_maxX - m_minX) / (m_mouseMoveEvent->GetOnePixelX() * stepsOfRange));
}

void BarbarianbreakoutSceneMgr::OnDragCameraMove(float pixels) {
  // With GetOnePixelX at 0.5, a drag of 4 pixels moves the camera by 0.5 * 5 * 4 = 10.
  MoveCamera(m_mouseMoveEvent->GetOnePixelX() * unitsOfPixel * pixels);
}

void BarbarianbreakoutSceneMgr::MoveCamera(float x) {
  if (m_camera) LookAt(std::clamp(m_camera->Position().x + x, m_minX, m_maxX));
}

void BarbarianbreakoutSceneMgr::CenterCityUI(int cityID) {
  // Ids count from 1: city 3 reads entry 2, which is 537. Ids beyond the table leave the camera
  // alone.
  if (!m_camera || cityID < 1 || cityID > static_cast<int>(std::size(viewCityCenterBarValue))) return;
  LookAt(viewCityCenterBarValue[cityID - 1]);
}

void BarbarianbreakoutSceneMgr::LookAt(float x) {
  m_x = x;
  Vec3 at = m_camera->Position();
  m_camera->SetPosition({x, at.y, at.z});
}

void BarbarianbreakoutSceneMgr::Update() {
  if (m_camera) m_mouseMoveEvent->Update();
}

/*
 * Turns finger moves and wheel turns into steps for each axis. Update first tells one step of what
 * earlier frames left, then takes in new input, which therefore waits for the next frame. The
 * start of a touch settles in m_needMove whether the drag counts at all.
 */
#include "game/scene/touches/MouseMoveEvent.h"

#include <algorithm>

#include "engine/input/Input.h"
#include "engine/stage/Camera.h"
#include "engine/ui/DragScroll.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"

float MouseMoveEvent::GetOnePixelValue(float pixels) {
  return pixels == 0 ? 1 : std::abs(1 / pixels);
}

void MouseMoveEvent::SetWorldCamera(Ref<Camera> camera) {
  m_onePixelValue = {1, 1, 1};
  if (!camera) return;
  // Measured once, so a later zoom needs the camera set again. If one unit covers 50 pixels, a
  // pixel is worth 0.02.
  Vec3 pixels = camera->WorldToScreen({1, 1, 1}) - camera->WorldToScreen({});
  m_onePixelValue = {GetOnePixelValue(pixels.x), GetOnePixelValue(pixels.y), GetOnePixelValue(pixels.z)};
}

void MouseMoveEvent::SetClickUIMove(bool clickUIMove, List<Text> colliderNameList, bool isColliderMove) {
  m_clickUIMove = clickUIMove;
  m_colliderNameList = colliderNameList;
  m_isColliderMove = isColliderMove;
}

bool MouseMoveEvent::CheckClickUICanMove() const {
  Ref<GameObject> hovered = UICamera::HoveredWidget();
  if (m_clickUIMove || !hovered || hovered->Layer() != LayerByName("UI")) return true;
  return m_colliderNameList && m_colliderNameList.Contains(hovered->Name()) && !m_isColliderMove;
}

void MouseMoveEvent::InitStartPos(Vec2 position) {
  m_x.from = position.x;
  m_y.from = position.y;
  // A new touch stops whatever the wheel or the last drag still had to tell.
  m_x.remaining = m_y.remaining = 0;
  m_x.pans = m_y.pans = false;
  m_needMove = CheckClickUICanMove();
}

void MouseMoveEvent::Measure(Axis& axis, float position) {
  float way = position - axis.from;
  // A short move leaves axis.from as it is, so slow moves add up until they reach a step.
  if (!axis.move || std::abs(way) < axis.step) return;
  if (!axis.pans && std::abs(way) * UIRoot::GetPixelSizeAdjustment() <= DragScroll::kClickWay) return;
  axis.pans = true;
  axis.from = position;
  UICamera::CancelClick();  // whoever pans doesn't mean what he took hold of
  if (axis.pull) return axis.pull(way);
  // Replaces what was left. With a step of 5, a way of 12 is told as 5 and 5 in two frames, and 2
  // stays untold.
  axis.remaining = way;
}

void MouseMoveEvent::SetMoveValue(Vec2 position) {
  if (!m_needMove) return;
  Measure(m_x, position.x);
  Measure(m_y, position.y);
}

void MouseMoveEvent::Tell(Axis& axis) {
  if (!axis.move || axis.remaining == 0 || std::abs(axis.remaining) < axis.step) return;
  float step = axis.remaining < 0 ? -axis.step : axis.step;
  axis.remaining -= step;
  axis.move(step);
}

void MouseMoveEvent::CheckNeedMove() {
  Tell(m_x);
  Tell(m_y);
}

void MouseMoveEvent::Update() {
  constexpr float notch = 60;  // of the wheel, in pixels
  CheckNeedMove();
  if (float turned = Input::Wheel(); turned != 0 && CheckClickUICanMove()) {
    Axis& axis = m_y.move ? m_y : m_x;
    // At least one whole step, or a large step would swallow a notch. With a step of 5, a turn of
    // 1 takes twelve frames.
    axis.remaining += (m_y.move ? -turned : turned) * std::max(notch, axis.step);
  }
  if (Input::TouchCount() != 1) return;
  Touch touch = Input::GetTouch(0);
  if (touch.phase == TouchPhase::Began) InitStartPos(touch.position);
  if (touch.phase == TouchPhase::Moved) SetMoveValue(touch.position);
}

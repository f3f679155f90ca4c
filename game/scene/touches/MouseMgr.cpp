/*
 * Sorts touches and the wheel into callbacks. Update runs at most one of the branches for begin,
 * end, drag and roll in a frame, and looks for a long press after them. The queries it calls
 * change state, such as m_moved and m_wheel, so calling them from elsewhere alters what Update
 * sees.
 */
#include "game/scene/touches/MouseMgr.h"

#include "engine/input/Input.h"
#include "engine/scene/Clock.h"
#include "engine/ui/Afterthought.h"

static constexpr float longPressSeconds = 0.5f;
static constexpr float notch = 6;  // of the wheel: as many frames of a pinch

MouseMgr::MouseMgr(Ref<IMouseInputCallBack> callBack)
    : m_downPos(Input::PointerPosition()), m_callBack(callBack) {}

static bool OneTouchIs(TouchPhase phase) {
  return Input::TouchCount() == 1 && Input::GetTouch(0).phase == phase;
}

bool MouseMgr::MouseDown() {
  if (!OneTouchIs(TouchPhase::Began)) return false;
  m_downPos = Input::PointerPosition();
  m_moved = false;
  return true;
}

bool MouseMgr::MouseUp() const {
  return OneTouchIs(TouchPhase::Ended);
}

bool MouseMgr::MouseDownMove() {
  if (Input::TouchCount() == 0) return false;
  m_moved |= Input::GetTouch(0).phase == TouchPhase::Moved;
  return Input::TouchCount() == 1 && m_moved;
}

float MouseMgr::MouseRoll() {
  float turned = Input::Wheel() * notch;
  if (turned * m_wheel < 0) m_wheel = 0;  // whoever turns it back wants that at once
  m_wheel += turned;
  // A turn of 1 adds 6, paid out as 1 in each of six calls.
  if (std::abs(m_wheel) >= 1) {
    float step = std::copysign(1.f, m_wheel);
    m_wheel -= step;
    return step;
  }
  float distance = 0;
  if (Input::TouchCount() >= 2)
    distance = (Input::GetTouch(0).position - Input::GetTouch(1).position).Length();
  float change = distance - std::exchange(m_lastTouchDistance, distance);
  return distance > 0 ? change : 0;
}

void MouseMgr::Update(double time) {
  // The limit follows the time scale because the time passed in is game time: at scale 2 it is 1.
  double longPress = longPressSeconds * Clock::TimeScale();
  bool begins = MouseDown();
  if (begins) m_isMeant = !IsAfterthought();
  // A touch not meant for the scene is dropped up to and including the frame in which it ends.
  if (!m_isMeant) return void(m_isMeant = MouseUp());
  if (begins) {
    m_press = true;
    m_startTime = time;
    m_callBack->OnMouseDown();
  } else if (MouseUp()) {
    m_press = false;
    m_callBack->OnMouseUp();
    if (time - m_startTime < longPress) m_callBack->OnShortPress();
  } else if (MouseDownMove()) {
    m_callBack->OnMouseDownMove(m_downPos, Input::PointerPosition());
  } else if (float roll = MouseRoll(); roll != 0) {
    m_callBack->OnMouseRoll(roll);
  }
  // A release in this frame has already cleared m_press, so it brings no long press.
  if (m_press && time - m_startTime >= longPress) {
    m_press = false;
    m_callBack->OnLongPress(Input::PointerPosition());
  }
}

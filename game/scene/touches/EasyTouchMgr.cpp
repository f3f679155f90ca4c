/*
 * Sends the joystick's deflection to a callback while it is touched. The joystick's events switch
 * m_startMove, and Update reads it to choose between sending and waiting to fade. Update must get
 * the same game time that the touch handlers take from Clock.
 */
#include "game/scene/touches/EasyTouchMgr.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Joystick.h"
#include "game/ui/pubmethod/Templates.h"

static constexpr auto joystickTree = "SharePrefab/EasyTouch";
static constexpr double callInterval = 0.1, fadeAfter = 2;

EasyTouchMgr::EasyTouchMgr(Ref<GameObject> parent, Callback<Vec2> eventCall)
    : m_easyTouchGO(PubMethod::GetInstanceGObyPath(joystickTree, parent)),
      m_endMoveTime(Clock::GameTime()),
      m_eventCall(eventCall) {
  m_easyJoyStick = m_easyTouchGO->FindComponent<Joystick>("Joystick");
  m_easyJoyStick->SetOffset({60, -50});
  m_easyJoyStick->SetRestricted(true);
  m_easyJoyStick->touchStarts.Add({this, &EasyTouchMgr::OnTouchStart});
  m_easyJoyStick->touchEnds.Add({this, &EasyTouchMgr::OnTouchUp});
}

void EasyTouchMgr::OnTouchStart() {
  m_startMove = true;
  // Set back by one interval, so that Update sends as soon as time moves on and doesn't wait for
  // 0.1 first.
  m_startMoveTime = Clock::GameTime() - callInterval;
  SetAlpha(1);
}

void EasyTouchMgr::OnTouchUp() {
  m_endMoveTime = Clock::GameTime();
  m_startMove = false;
  m_eventCall({});
}

void EasyTouchMgr::SetAlpha(float alpha) {
  m_easyJoyStick->GetArea()->SetAlpha(alpha);
}

void EasyTouchMgr::Update(double time) {
  if (m_startMove) {
    if (time - m_startMoveTime <= callInterval) return;
    m_startMoveTime = time;
    // A deflection of 0.1 gives 0.4, and 0.25 or more gives 1. Each axis is clamped by itself.
    Vec2 way = m_easyJoyStick->GetDeflection() * 4;  // a quarter of the way is already all
    m_eventCall({Clamp(way.x, -1.f, 1.f), Clamp(way.y, -1.f, 1.f)});
  } else if (m_endMoveTime > 0 && time - m_endMoveTime > fadeAfter) {
    SetAlpha(0.4f);
    // Marks the fade as done, or the alpha would be set again in each frame.
    m_endMoveTime = -1;
  }
}

void EasyTouchMgr::ShowEasyTouch(bool show) {
  m_easyTouchGO->SetActive(show);
  m_startMove = false;
}

void EasyTouchMgr::Uninitiate() {
  if (m_easyTouchGO) m_easyTouchGO->DestroyNow();
}

int EasyTouchMgr::GetMax() const {
  Vec2 way = m_easyJoyStick->GetDeflection();
  float x = std::abs(way.x), y = std::abs(way.y);
  return x > y ? 1 : x < y ? 2 : 0;
}

/*
 * Turns presses of the two buttons into steps: a press starts a timer, its ticks run Step, and the
 * release ends it through Stop. What is known of a press lives from OnPress to Stop.
 */
#include "game/ui/widgets/CountStepper.h"

#include "engine/ui/UICamera.h"
#include "game/core/HeldTimer.h"
#include "game/ui/VNCommonFunc.h"

static constexpr float interval = 0.1f;

CountStepper::CountStepper(Ref<GameObject> dialog, float waitSeconds, Callback<int> step)
    : m_waitSeconds(waitSeconds), m_step(step) {
  using VNCommonFunc::Trigger;
  for (const char* button : {"Btn_Add", "Btn_Reduce"}) {
    VNCommonFunc::AddBtnMsg(dialog, button, {this, &CountStepper::OnPress}, Trigger::OnPress);
    VNCommonFunc::AddBtnMsg(dialog, button, {this, &CountStepper::OnRelease}, Trigger::OnRelease);
  }
}

void CountStepper::OnPress(Ref<GameObject> button) {
  Stop();
  m_way = button->Name() == "Btn_Add" ? 1 : -1;
  m_touched = UICamera::HoveredWidget();
  if (m_waitSeconds <= 0) {
    m_timerId = TimerHelper::SetHeldTimer({this, &CountStepper::Step}, interval);
    return;
  }
  m_timerId = TimerHelper::SetTimer({this, &CountStepper::Repeat}, m_waitSeconds);
}

void CountStepper::Repeat() {
  m_timerId = TimerHelper::SetRepeatTimer({this, &CountStepper::Step}, interval);
}

void CountStepper::Step() {
  if (UICamera::HoveredWidget() != m_touched) return;  // the pointer has left it
  m_stepped = true;
  // A release after Stop finds no direction, so the callback never gets 0.
  if (m_way) m_step(m_way);
}

void CountStepper::OnRelease(Ref<GameObject>) {
  // A tap let go before the first tick steps here; after a tick that counted, the release adds
  // nothing.
  if (!m_stepped) Step();
  Stop();
}

void CountStepper::Stop() {
  m_timerId.Stop();
  m_way = 0;
  m_touched = nullptr;
  m_stepped = false;
}

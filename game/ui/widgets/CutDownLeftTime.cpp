/*
 * A task adds up unscaled frame time, takes whole steps off m_left, rewrites the label after them
 * and sends the event at the end; a new InitLeftTime replaces the task.
 */
#include "game/ui/widgets/CutDownLeftTime.h"

#include "engine/scene/Clock.h"
#include "engine/ui/Label.h"
#include "game/core/GameEventMgr.h"
#include "game/core/VornCore.h"
#include "game/ui/pubmethod/Numbers.h"

COMPONENT(CutDownLeftTime);

void CutDownLeftTime::InitLeftTime(int leftTimeSeconds, EventMainType eventType, CutDownType cdType) {
  // Zero or less starts nothing, sends nothing and leaves a running count alone.
  if (leftTimeSeconds <= 0) return;
  m_left = leftTimeSeconds;
  m_eventType = eventType;
  m_cdType = cdType;
  m_sceondUnit = 0;
  m_asked = Clock::UnscaledTime();
  StopTask(m_counting);
  m_counting = StartTask({this, &CutDownLeftTime::CountDown});
}

Task CutDownLeftTime::CountDown() {
  const int step = m_cdType == CutDownType::HHMM ? 60 : 1;
  m_sceondUnit = Clock::UnscaledTime() - m_asked;  // it begins when it is first seen
  while (m_left > 0) {
    co_await NextFrame();
    m_sceondUnit += Clock::UnscaledDelta();
    if (m_sceondUnit < step) continue;
    // After a long frame several steps are due: 130 seconds by minutes take off 120 and keep 10.
    for (; m_sceondUnit >= step; m_sceondUnit -= step) m_left -= step;
    Show();
  }
  VornCore::GetInstance()->GetEventMgr()->SendEvent(New<GameEvent>(m_eventType, nullptr));
}

void CutDownLeftTime::Show() {
  if (auto label = Owner()->Get<Label>()) label->SetText(PubMethod::Span(m_left));
}

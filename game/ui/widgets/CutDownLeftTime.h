// CutDownLeftTime: counts a label down in real seconds, and raises an event at zero. Hiding its object ends
// it without one.
#pragma once

#include "engine/scene/Component.h"
#include "game/core/GameEvent.h"

ENUM(CutDownType, std::int32_t, HHMMSS = 0,  // each second
     HHMM = 1)                               // each minute

class CutDownLeftTime : public Component {
 public:
  void InitLeftTime(int leftTimeSeconds, EventMainType eventType, CutDownType cdType);

 private:
  Task CountDown();
  void Show();

  int m_left = 0;
  EventMainType m_eventType = EventMainType::SystemMessageEvent;
  CutDownType m_cdType = CutDownType::HHMMSS;
  double m_asked = 0;       // when it was asked to count
  double m_sceondUnit = 0;  // since the last step
  int m_counting = -1;
};

/*
 * Stores the end as a moment on the unscaled clock and rounds what is left up, so 2.3 seconds read
 * as 3.
 */
#include "game/ui/Countdown.h"

#include <cmath>

#include "engine/scene/Clock.h"

void Countdown::Start(double seconds) {
  m_end = Clock::UnscaledTime() + seconds;
}

int Countdown::Left() const {
  constexpr double most = std::numeric_limits<int>::max();
  return static_cast<int>(std::clamp(std::ceil(m_end - Clock::UnscaledTime()), 0., most));
}

bool EachSecond::Passes() {
  m_time += Clock::Delta();
  if (m_time < 1) return false;
  m_time = 0;
  return true;
}

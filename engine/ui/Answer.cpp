/*
 * Notes when it was enabled, and counts both the time for reading and the age of touches from
 * then.
 */
#include "engine/ui/Answer.h"

#include "engine/scene/Clock.h"

COMPONENT(Answer).Field("takesTouches", &Answer::takesTouches);

bool Answer::WasRead(double touchesSince) const {
  // Enabled at 10, it is read from 10.6 on, for touches counted since 10 or later.
  return touchesSince >= m_since && Clock::UnscaledTime() >= ReadAt();
}

void Answer::OnEnabled() {
  m_since = Clock::UnscaledTime();
}

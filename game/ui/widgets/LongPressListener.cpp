/*
 * Times a press on the unscaled clock, so a paused or slowed game doesn't matter. Release, a drag
 * step of a whole pixel or the report itself ends the wait.
 */
#include "game/ui/widgets/LongPressListener.h"

#include "engine/scene/Clock.h"

COMPONENT(LongPressListener);

void LongPressListener::OnPress(bool down) {
  m_pressed = down;
  m_pressTime = Clock::UnscaledTime();
}

void LongPressListener::OnDrag(Vec2 pixels) {
  if (std::abs(pixels.x) >= 1 || std::abs(pixels.y) >= 1) m_pressed = false;
}

void LongPressListener::OnFrame() {
  constexpr double holdSeconds = 0.7;
  if (!m_pressed || Clock::UnscaledTime() - m_pressTime < holdSeconds) return;
  m_pressed = false;
  longPressed(Owner());
}

/*
 * Adds up wheel movement and turns each whole notch into a touch of one of two buttons.
 */
#include "engine/ui/CountsByWheel.h"

#include <cmath>

#include "engine/ui/UICamera.h"

FIELDS_OF(CountsByWheel).Field("up", &CountsByWheel::m_up).Field("down", &CountsByWheel::m_down);

void CountsByWheel::Turn(float notches) {
  m_turned += notches;
  float whole = std::trunc(m_turned);
  // The fraction stays for the next turn: three turns of 0.4 give one touch and leave 0.2.
  m_turned -= whole;
  Ref<GameObject> button = whole > 0 ? m_up : m_down;
  // Asked before each touch, since a touch can change what lies on top.
  for (float i = 0; i < std::abs(whole) && UICamera::IsOnTop(button); ++i) UICamera::Touch(button);
}

/*
 * Compares the vertical acceleration with that of the frame before and counts each rise beyond the
 * offset. Being enabled is the same as listening. Starting without a reset keeps the counts and
 * the start time, so a pause is part of the listening time.
 */
#include "game/ui/widgets/ShakeListener.h"

#include "engine/device/Application.h"
#include "engine/input/Input.h"
#include "engine/scene/Clock.h"

COMPONENT(ShakeListener).Field("m_shakeOffset", &ShakeListener::m_shakeOffset);

void ShakeListener::StartListen(bool reset) {
  SetEnabled(true);
  ScreenAutorotate(false);
  m_oldY = 0;
  if (!reset) return;
  m_shakeCount = m_noShakeCount = 0;
  m_listenStartTime = static_cast<float>(Clock::GameTime());
}

void ShakeListener::ShopListen() {
  SetEnabled(false);
  ScreenAutorotate(true);
}

void ShakeListener::ScreenAutorotate(bool automatic) {
  Application::AllowAutoRotation(Application::Landscape::Left, automatic);
  Application::AllowAutoRotation(Application::Landscape::Right, automatic);
}

float ShakeListener::ListenTime() const {
  return IsListening() ? static_cast<float>(Clock::GameTime()) - m_listenStartTime : 0;
}

void ShakeListener::OnFrame() {
  float y = Input::Acceleration().y;
  // With an offset of 2, going from 0.5 to 2.6 counts once; staying at 2.6 doesn't count again.
  bool shaken = y - m_oldY > m_shakeOffset;
  m_oldY = y;
  m_shakeCount += shaken;
  m_noShakeCount = shaken ? 0 : m_noShakeCount + 1;
  ShakeNotify(shaken);
}

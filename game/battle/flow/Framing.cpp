#include "game/battle/flow/Framing.h"

#include <cmath>

#include "engine/scene/Clock.h"
#include "engine/stage/Camera.h"

// Of several blows at once the heaviest counts.
void Framing::Shake(float strength) {
  m_strength = std::max(strength, m_strength * Left());
  m_struckAt = Clock::UnscaledTime();
}

// Of the last shake: from 1 down to 0.
float Framing::Left() const {
  constexpr double lasts = 0.36;
  return Clamp01(static_cast<float>(1 - (Clock::UnscaledTime() - m_struckAt) / lasts));
}

// To and fro, less each time.
Vec2 Framing::Shaken() const {
  constexpr float widest = 17, aside = 0.6f, across = 92, up = 101;
  auto time = static_cast<float>(Clock::UnscaledTime() - m_struckAt);
  float way = m_strength * widest * Left() * Left();
  return {std::round(way * aside * std::sin(across * time)), std::round(way * std::cos(up * time))};
}

void Framing::Update() {
  constexpr float lifted = 0.17f, perSecond = 0.6f;
  if (!m_camera) return;
  m_lift = MoveTowards({m_lift, 0, 0}, {m_isLifted ? lifted : 0, 0, 0}, perSecond * Clock::Delta()).x;
  m_camera->shift.y = m_lift;
  m_camera->shake = Shaken();
}

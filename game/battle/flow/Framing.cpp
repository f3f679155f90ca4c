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
  constexpr double lasts = 0.2;
  return Clamp01(static_cast<float>(1 - (Clock::UnscaledTime() - m_struckAt) / lasts));
}

// To and fro, less each time, in few steps: with each of them all of the picture is painted anew.
Vec2 Framing::Shaken() const {
  constexpr float narrowest = 6, widest = 17, least = 2, perSecond = 30;  // UI units
  constexpr Vec2 ways[] = {{0.3f, 1},   {-0.6f, -0.9f}, {0.6f, 0.7f},
                           {-0.3f, -1}, {0.5f, 0.8f},   {-0.4f, -0.8f}};
  float way = m_strength > 0 ? Lerp(narrowest, widest, m_strength) * Left() * Left() : 0;
  if (way < least) return {};
  auto step = static_cast<std::size_t>((Clock::UnscaledTime() - m_struckAt) * perSecond);
  Vec2 there = ways[step % std::size(ways)] * way;
  return {std::round(there.x), std::round(there.y)};
}

void Framing::Update() {
  constexpr float lifted = 0.17f, perSecond = 0.6f;
  if (!m_camera) return;
  m_lift = MoveTowards({m_lift, 0, 0}, {m_isLifted ? lifted : 0, 0, 0}, perSecond * Clock::Delta()).x;
  m_camera->shift.y = m_lift;
  m_camera->shake = Shaken();
}

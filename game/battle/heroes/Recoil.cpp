#include "game/battle/heroes/Recoil.h"

#include "engine/base/Ease.h"
#include "engine/scene/Clock.h"

namespace {

constexpr float flies = 0.22f;  // seconds
constexpr double felt = 0.05;   // so long he stays where the weapon is

// To and fro across the blow, as often in fast frames as in slow ones.
Vec3 Trembling(Vec3 way) {
  constexpr float widest = 0.07f;
  constexpr int perSecond = 30;
  bool isFro = static_cast<int>(Clock::UnscaledTime() * perSecond) % 2;
  return Vec3{way.z, 0, -way.x}.Normalised() * (isFro ? -widest : widest);
}

}  // namespace

Vec3 Recoil::Ahead(double time) const {
  constexpr float ofWayBack = 0.75f;
  return time < m_begin + felt + flies ? m_way * (m_returns ? ofWayBack : 1) : Vec3();
}

Vec3 Recoil::At(double time) const {
  constexpr float turnsBack = 0.38f, isBack = 0.85f, asHigh = 0.28f;
  auto seconds = static_cast<float>(time - m_begin - felt);
  if (m_returns && seconds >= isBack) return {};
  float flown = Clamp01(seconds / flies), left = 1 - flown;
  float back = m_returns ? Clamp01((seconds - turnsBack) / (isBack - turnsBack)) : 0;
  Vec3 place = Lerp(m_way, m_from, left * left * left) * (1 - Ease(back));
  place.y += m_way.Length() * asHigh * 4 * flown * left;
  return left > 0 && Clock::Delta() == 0 ? place + Trembling(m_way) : place;
}

#include "game/battle/heroes/Recoil.h"

Vec3 Recoil::At(double time) const {
  constexpr float flies = 0.22f, turnsBack = 0.38f, isBack = 0.85f, asHigh = 0.28f;
  auto seconds = static_cast<float>(time - m_begin);
  if (m_returns && seconds >= isBack) return {};
  float flown = Clamp01(seconds / flies), left = 1 - flown;
  float back = m_returns ? Clamp01((seconds - turnsBack) / (isBack - turnsBack)) : 0;
  Vec3 place = Lerp(m_way, m_from, left * left * left) * (1 - back * back * (3 - 2 * back));
  place.y += m_way.Length() * asHigh * 4 * flown * left;
  return place;
}

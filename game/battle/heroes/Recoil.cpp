/*
 * Turns a time into an offset from the struck one's place, reckoned afresh at each call from
 * values fixed at construction. At chooses the curve by m_end and adds the trembling on top.
 */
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
  // Unscaled, since he trembles just when Delta is 0: 1.00 s gives 30, even, and 1.04 s gives 31,
  // odd.
  bool isFro = static_cast<int>(Clock::UnscaledTime() * perSecond) % 2;
  return Vec3{way.z, 0, -way.x}.Normalised() * (isFro ? -widest : widest);
}

}  // namespace

Vec3 Recoil::Ahead(double time) const {
  constexpr float ofWayBack = 0.75f;
  if (m_end == End::Flung || time >= m_begin + felt + flies) return {};
  return m_way * (m_end == End::Returns ? ofWayBack : 1);
}

Vec3 Recoil::At(double time) const {
  // Below zero for the first 0.05 s, which the clamps in both curves turn into their start.
  auto seconds = static_cast<float>(time - m_begin - felt);
  bool isHeld = seconds < flies && Clock::Delta() == 0;
  return (m_end == End::Flung ? Flung(seconds) : Thrown(seconds)) + (isHeld ? Trembling(m_way) : Vec3());
}

Vec3 Recoil::Thrown(float seconds) const {
  constexpr float turnsBack = 0.38f, isBack = 0.85f, asHigh = 0.28f;
  bool returns = m_end == End::Returns;
  if (returns && seconds >= isBack) return {};
  float flown = Clamp01(seconds / flies), left = 1 - flown;
  float back = returns ? Clamp01((seconds - turnsBack) / (isBack - turnsBack)) : 0;
  // Halfway through the flight only 0.125 of m_from is left.
  Vec3 place = Lerp(m_way, m_from, left * left * left) * (1 - Ease(back));
  place.y += m_way.Length() * asHigh * 4 * flown * left;
  return place;
}

// He lands when Generic_Flung says so.
Vec3 Recoil::Flung(float seconds) const {
  constexpr float lands = 0.45f, slides = 0.3f, ofWay = 0.75f;
  float flown = Clamp01(seconds / lands), left = 1 - Clamp01((seconds - lands) / slides);
  // Three quarters are done on landing, and the rest slows down: at 0.6 s left is 0.5 and the
  // share 0.9375.
  Vec3 place = Lerp(m_from, m_way, ofWay * flown + (1 - ofWay) * (1 - left * left));
  place.y = m_way.y * 4 * flown * (1 - flown);
  return place;
}

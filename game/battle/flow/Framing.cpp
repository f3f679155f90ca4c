#include "game/battle/flow/Framing.h"

#include <cmath>

#include "engine/base/Ease.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Camera.h"
#include "game/battle/heroes/BattleCharactorMgr.h"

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
  constexpr float narrowest = 6, widest = 17, least = 2, perSecond = 24;  // UI units
  constexpr Vec2 ways[] = {{0.3f, 1},   {-0.6f, -0.9f}, {0.6f, 0.7f},
                           {-0.3f, -1}, {0.5f, 0.8f},   {-0.4f, -0.8f}};
  float way = m_strength > 0 ? Lerp(narrowest, widest, m_strength) * Left() * Left() : 0;
  if (way < least) return {};
  auto step = static_cast<std::size_t>((Clock::UnscaledTime() - m_struckAt) * perSecond);
  Vec2 there = ways[step % std::size(ways)] * way;
  return {std::round(there.x), std::round(there.y)};
}

// How much larger the picture may become until who is seen there leaves it.
float Framing::RoomFor(Vec2 seen) const {
  constexpr float edge = 0.06f;  // of the picture
  auto room = [](float at, float pushedAt) {
    float way = at - pushedAt;
    return std::max(0.5f - edge - (way > 0 ? at : -at), 0.f) / std::max(std::abs(way), 0.01f);
  };
  return std::min(room(seen.x - 0.5f, m_pushAt.x), room(seen.y - 0.5f, m_pushAt.y));
}

void Framing::PushIn(Vec3 place, Vec3 striker, float strength, float stays) {
  constexpr float inwards = 2;  // who is struck at the edge comes nearer to the middle
  constexpr float least = 0.14f, most = 0.34f, high = 0.24f,
                  figure = 2;     // who is far is seen as well as others
  constexpr float ofBackRow = 3;  // he comes down from the bars, and nearer the higher he stood
  if (!m_camera) return;
  m_pushStays = stays;
  bool isAlone = std::exchange(m_pushedAt, Clock::UnscaledTime()) != m_pushedAt;
  Vec3 seen = m_camera->WorldToViewport(place);
  float height = m_camera->WorldToViewport(place + Vec3{0, figure, 0}).y - seen.y;
  float above = std::max(seen.y + height / 2 - 0.5f, 0.f);
  m_pushAt = {(seen.x - 0.5f) * inwards, seen.y - 0.5f + above};
  float larger = Clamp(high / std::max(height, 0.01f) - 1, least, most) + above * ofBackRow;
  Vec3 from = m_camera->WorldToViewport(striker + Vec3{0, figure / 2, 0});
  // Else one would push the others out of the picture.
  m_push = isAlone ? std::min(larger * strength, RoomFor({from.x, from.y})) : 0;
}

Vec3 Framing::KeepIn(Vec3 place, Vec3 way) const {
  constexpr float edge = 0.16f;  // of the picture's width
  if (!m_camera) return way;
  float x = m_camera->WorldToViewport(place + way).x;
  if (x > edge && x < 1 - edge) return way;
  Vec3 nearer = m_camera->Owner()->Position() - place;
  nearer.y = 0;
  return nearer.Normalised() * way.Length();
}

// In at once, then back in few steps, for the same reason.
float Framing::Pushed() const {
  constexpr float goes = 0.14f, steps = 2;  // seconds
  auto passed = static_cast<float>(Clock::UnscaledTime() - m_pushedAt);
  float back = std::ceil(Clamp01((passed - m_pushStays) / goes) * steps) / steps;
  return m_push * (1 - Ease(back));
}

// Until the heads of all bosses are below the bars, but for the tallest ones seen from very near.
float Framing::HowFarDown() const {
  constexpr float most = 0.2f, belowBars = 0.83f;  // of the picture's height
  float highest = 0;
  for (auto [id, hero] : BattleCharactorMgr::GetInstance()->GetHeros()) {
    auto boss = hero->GetHeroEntity();
    if (!boss->m_isBoss || boss->GetIsDead()) continue;
    Vec3 head = m_camera->WorldToViewport(boss->GetEffectAttachPos(EffectAttachPoint::FX_Head));
    if (head.z > 0 && head.x > 0 && head.x < 1) highest = std::max(highest, head.y - m_camera->shift.y);
  }
  return std::clamp(highest - belowBars, 0.f, most);
}

void Framing::Update(bool isNear) {
  constexpr float lifted = 0.17f, perSecond = 0.6f, fadesFor = 0.3f;
  if (!m_camera) return;
  auto step = [](float from, float to) {
    return MoveTowards({from, 0, 0}, {to, 0, 0}, perSecond * Clock::Delta()).x;
  };
  m_lift = step(m_lift, m_isLifted ? lifted : 0);
  m_down = isNear ? step(m_down, std::max(m_down, HowFarDown())) : 0;  // he sways, the picture doesn't
  float push = isNear ? 0 : Pushed();
  m_camera->zoom = 1 + push + m_larger;
  m_camera->shift = Vec2{0, m_lift - m_down} - m_pushAt * push;
  m_camera->shake = Shaken();
  m_dusk = std::max(m_dusk - Clock::Delta() / fadesFor, 0.f);
  m_camera->dusk = m_dusk;
}

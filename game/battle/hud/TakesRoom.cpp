#include "game/battle/hud/TakesRoom.h"

#include <algorithm>

#include "engine/motion/ClipPlayer.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/Widget.h"

FIELDS_OF(TakesRoom)
    .Field("contents", &TakesRoom::m_contents)
    .Field("letsPass", &TakesRoom::m_letsPass)
    .Field("rises", &TakesRoom::m_rises);

namespace {

std::vector<const TakesRoom*>& Shown() {
  static std::vector<const TakesRoom*> shown;
  return shown;
}

// The way to the right that brings it into the screen. Who is far out of sight takes his numbers with him.
float Inward(float left, float width) {
  constexpr float edge = UIRoot::Width / 2 - 8, most = 100;
  auto screen = UICamera::Main();
  if (!screen) return 0;
  left -= screen->Owner()->Position().x;
  return std::clamp(std::max(-edge - left, 0.f) + std::min(edge - left - width, 0.f), -most, most);
}

// How far it is to another place: rather up than aside.
float Way(Vec2 by) {
  constexpr float aside = 2;
  return std::abs(by.x) * aside + std::abs(by.y);
}

}  // namespace

void TakesRoom::OnEnabled() {
  m_own = {};
  m_inward = 0;
  Shown().push_back(this);
}
void TakesRoom::OnDisabled() {
  std::erase(Shown(), this);
}

// What has faded stays until its attack ends.
bool TakesRoom::IsSeen() const {
  if (!Owner()) return false;
  if (!m_contents) return true;
  return m_contents->Get<Widget>()->GetAlpha() > 0 || Owner()->First<ClipPlayer>()->IsPlaying();
}

Rect TakesRoom::GetArea() const {
  auto contents = m_contents ? m_contents : Owner();
  Rect area = Widget::BoundsOf(contents, contents).Area();
  Vec3 place = Owner()->Position();
  return {place.x + area.x, place.y + area.y, area.width, area.height};
}

// As far as it has risen by now.
Rect TakesRoom::GetAreaNow() const {
  Rect area = GetArea();
  Vec3 risen = m_contents ? m_contents->LocalPosition() : Vec3();
  return {area.x + risen.x, area.y + risen.y, area.width, area.height};
}

void TakesRoom::StandClear() {
  constexpr float farthest = 300, mostAside = 110, beside = 20, between = 5, downAgain = 2.5f;
  Rect own = GetArea();
  Vec3 before = Owner()->Position();
  m_own = {own.x - before.x, own.y - before.y, own.width, own.height};
  m_inward = Inward(own.x, own.width);
  own.x += m_inward;
  std::vector<Rect> taken;
  std::vector<float> across = {own.x}, up = {own.y};
  for (const TakesRoom* other : Shown()) {
    if (other == this || !other->IsSeen()) continue;
    Rect area = other->GetArea();
    // What rises farther comes up to what is above it. Nothing goes past the bars.
    float nearer = m_rises - other->m_rises, below = std::max(nearer, 0.f) + between;
    bool isBar = !other->m_contents && !other->m_letsPass;
    float above = isBar ? UIRoot::Height : std::max(-nearer, 0.f) + between;
    taken.push_back({area.x - beside, area.y - below, area.width + 2 * beside, area.height + below + above});
    const Rect& there = taken.back();
    for (float x : {there.x - own.width, there.Right()}) {
      if (std::abs(x - own.x) <= mostAside && Inward(x, own.width) == 0) across.push_back(x);
    }
    for (float y : {there.y - own.height, there.Top()}) {
      if (y >= own.y - m_rises * downAgain) up.push_back(y);
    }
  }
  Vec2 nearest;
  float least = farthest;
  for (float x : across) {
    for (float y : up) {
      Rect place = {x, y, own.width, own.height};
      Vec2 by = {x - own.x, y - own.y};
      if (Way(by) >= least || std::ranges::any_of(taken, [&](const Rect& o) { return o.Overlaps(place); }))
        continue;
      nearest = by;
      least = Way(by);
    }
  }
  Owner()->SetPosition(before + Vec3{nearest.x + m_inward, nearest.y, 0});
  if (nearest.x != 0) m_inward = 0;  // it stays beside what is there
}

// The camera may move on meanwhile, and so may who called out a skill.
void TakesRoom::OnLateFrame() {
  if (m_own.width <= 0) return;
  KeepInward();
  if (m_rises > 0 && IsSeen()) GiveWay();
}

// Who was there first stays, and so does what doesn't rise.
void TakesRoom::GiveWay() {
  constexpr float beside = 10;
  bool isOlder = true;
  Rect own = GetAreaNow();
  for (const TakesRoom* other : Shown()) {
    if (other == this) isOlder = false;
    if (other == this || (!isOlder && other->m_rises > 0) || !other->IsSeen()) continue;
    Rect there = other->GetAreaNow();
    if (!own.Overlaps({there.x - beside, there.y, there.width + 2 * beside, there.height})) continue;
    float left = there.x - beside - own.Right(), right = there.Right() + beside - own.x;
    float down = there.y - own.Top(), up = there.Top() - own.y;
    Vec3 aside = {-left < right ? left : right, 0, 0}, along = {0, -down < up ? down : up, 0};
    Vec3 way = aside.Length() < along.Length() ? aside : along;
    Owner()->SetPosition(Owner()->Position() + way);
    own.x += way.x, own.y += way.y;
  }
}

void TakesRoom::KeepInward() {
  float inward = Inward(Owner()->Position().x - m_inward + m_own.x, m_own.width);
  if (inward == m_inward) return;
  Owner()->SetPosition(Owner()->Position() + Vec3{inward - m_inward, 0, 0});
  m_inward = inward;
}

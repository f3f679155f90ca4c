#include "game/battle/hud/TakesRoom.h"

#include <algorithm>

#include "engine/motion/ClipPlayer.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"
#include "engine/ui/Widget.h"

FIELDS_OF(TakesRoom)
    .Field("contents", &TakesRoom::m_contents)
    .Field("letsPass", &TakesRoom::m_letsPass)
    .Field("yields", &TakesRoom::m_yields);

namespace {

constexpr float beside = 22, between = 8;
constexpr float belowBars = 6;  // less than that, or what gives way to a bar would find no room below it

std::vector<const TakesRoom*>& Shown() {
  static std::vector<const TakesRoom*> shown;
  return shown;
}

Rect Moved(const Rect& area, Vec2 way) {
  return {area.x + way.x, area.y + way.y, area.width, area.height};
}

// What nothing else may touch, or numbers read as one.
Rect WithGap(const Rect& area) {
  return {area.x - beside, area.y - between, area.width + 2 * beside, area.height + 2 * between};
}

// How far it is to another place: rather up than aside, and down last.
float Way(Vec2 by) {
  constexpr float aside = 2, down = 3;
  return std::abs(by.x) * aside + (by.y < 0 ? -by.y * down : by.y);
}

}  // namespace

void TakesRoom::OnEnabled() {
  m_own = {};
  m_makesRoom = false;
  m_inward = {};
  Shown().push_back(this);
}
void TakesRoom::OnDisabled() {
  std::erase(Shown(), this);
}

// What has faded stays until its attack ends.
bool TakesRoom::IsSeen() const {
  if (!Owner() || m_makesRoom) return false;
  if (!m_contents) return true;
  return m_contents->Get<Widget>()->GetAlpha() > 0 || Owner()->First<ClipPlayer>()->IsPlaying();
}

Rect TakesRoom::GetArea() const {
  auto contents = m_contents ? m_contents : Owner();
  Rect area = Widget::BoundsOf(contents, contents).Area();
  float size = Owner()->LocalScale().x * std::max(contents->LocalScale().x, 1.f);  // as it leaps out
  return Moved({area.x * size, area.y * size, area.width * size, area.height * size},
               Owner()->Position().XY());
}

// The way that brings it into the screen and below the bars. Who is far out of sight takes his numbers with
// him.
Vec2 TakesRoom::Inward(const Rect& area) const {
  constexpr float edge = 8, mostAside = 100, mostDown = 260;
  auto screen = UICamera::Main();
  if (!screen) return {};
  Vec2 middle = screen->Owner()->Position().XY();
  float left = middle.x - UIRoot::Width / 2 + edge, right = middle.x + UIRoot::Width / 2 - edge,
        top = middle.y + UIRoot::Height / 2 - edge;
  Vec2 way = {std::max(left - area.x, 0.f) + std::min(right - area.Right(), 0.f), 0};
  way.x = std::clamp(way.x, -mostAside, mostAside);
  for (const TakesRoom* other : Shown()) {
    Rect bar = other->IsBar() && other->IsSeen() ? other->GetArea() : Rect();
    bool isBelow = area.x + way.x < bar.Right() + beside && area.Right() + way.x > bar.x - beside;
    if (bar.width > 0 && isBelow) top = std::min(top, bar.y - belowBars);
  }
  way.y = std::clamp(top - area.Top(), -mostDown, 0.f);
  return way;
}

void TakesRoom::MakeRoom() {
  m_makesRoom = true;
  Owner()->SetLocalPosition(m_wanted);
}

void TakesRoom::StandClear() {
  constexpr float farthest = 400, mostAside = 150;
  m_makesRoom = false;
  Rect own = GetArea();
  Vec3 before = Owner()->Position();
  m_own = Moved(own, before.XY() * -1);
  m_wanted = Owner()->LocalPosition();
  m_unit = Owner()->Parent()->Position();
  std::vector<Rect> taken;
  std::vector<float> across = {own.x + Inward(own).x}, up = {own.y + Inward(own).y};
  for (const TakesRoom* other : Shown()) {
    if (other == this || !other->IsSeen()) continue;
    taken.push_back(WithGap(other->GetArea()));
    const Rect& there = taken.back();
    for (float x : {there.x - own.width, there.Right()}) across.push_back(x);
    for (float y : {there.y - own.height, there.Top()}) up.push_back(y);
  }
  Vec2 nearest = Inward(own);
  float least = farthest;
  for (float x : across) {
    for (float y : up) {
      Vec2 by = {x - own.x, y - own.y};
      Rect place = Moved(own, by);
      bool isFree = std::ranges::none_of(taken, [&](const Rect& o) { return o.Overlaps(place); });
      if (std::abs(by.x) > mostAside || Way(by) >= least || !isFree || !(Inward(place) == Vec2())) continue;
      nearest = by;
      least = Way(by);
    }
  }
  Owner()->SetPosition(before + Vec3{nearest.x, nearest.y, 0});
  m_inward = {};
}

// The camera may move on meanwhile, and so may who called out a skill.
void TakesRoom::OnLateFrame() {
  if (m_own.width <= 0) return;
  StandAgain();
  KeepInward();
  if (m_yields && IsSeen()) GiveWay();
}

// From another place the field looks otherwise: what was free there isn't here.
void TakesRoom::StandAgain() {
  constexpr float jump = 60;
  Vec3 unit = Owner()->Parent()->Position(), last = std::exchange(m_unit, unit);
  if (!m_yields || Distance(unit, last) < jump) return;
  Owner()->SetLocalPosition(m_wanted);
  StandClear();
}

// Who was there first stays.
void TakesRoom::GiveWay() {
  bool isOlder = true;
  Rect own = GetArea();
  for (const TakesRoom* other : Shown()) {
    if (other == this) isOlder = false;
    if (other == this || (!isOlder && other->m_yields) || !other->IsSeen()) continue;
    Rect there = WithGap(other->GetArea());
    if (!own.Overlaps(there)) continue;
    Vec2 nearest;
    for (Vec2 way : {Vec2{0, there.Top() - own.y}, Vec2{0, there.y - own.Top()},
                     Vec2{there.Right() - own.x, 0}, Vec2{there.x - own.Right(), 0}}) {
      bool isInside = Inward(Moved(own, way)) == Vec2();
      if (isInside && (nearest == Vec2() || Way(way) < Way(nearest))) nearest = way;
    }
    Owner()->SetPosition(Owner()->Position() + Vec3{nearest.x, nearest.y, 0});
    own = Moved(own, nearest);
  }
}

void TakesRoom::KeepInward() {
  Vec2 place = Owner()->Position().XY() - m_inward, inward = Inward(Moved(m_own, place));
  if (inward == m_inward) return;
  Owner()->SetPosition(Owner()->Position() + Vec3{inward.x - m_inward.x, inward.y - m_inward.y, 0});
  m_inward = inward;
}

/*
 * Keeps plates over a scene from lying on one another. Enabled plates share a list; StandAt takes
 * the wanted place, moves past the plates this one yields to and slides there bit by bit. New ones
 * do so again in the Layout phase, since others may have got their places after them. Whether the
 * place found is near enough is kept for FindsRoom.
 */
#include "game/scene/plates/GivesWay.h"

#include <algorithm>
#include <cmath>

#include "engine/scene/World.h"
#include "engine/ui/Panel.h"
#include "engine/ui/Widget.h"
#include "game/scene/plates/PlateOverScene.h"

FIELDS_OF(GivesWay).Field("up", &GivesWay::m_up).Field("stays", &GivesWay::m_stays);

namespace {

std::vector<GivesWay*>& Plates() {
  static std::vector<GivesWay*> plates;
  return plates;
}

// Only there for its initialiser, which hooks the plates into the Layout phase once at start-up;
// the comma drops what On gives and leaves true.
const bool settlesPlates = (World::On(Phase::Layout,
                                      [] {
                                        for (GivesWay* plate : Plates()) plate->Settle();
                                      }),
                            true);

}  // namespace

void GivesWay::OnEnabled() {
  // No width means not yet placed: Settle passes over such a plate, as m_told isn't its own yet.
  m_area = {};
  m_settling.Begin();
  Plates().push_back(this);
}

void GivesWay::OnDisabled() {
  std::erase(Plates(), this);
}

bool GivesWay::YieldsTo(const GivesWay& other) const {
  if (m_stays != other.m_stays) return m_stays;
  if (m_up != other.m_up) return other.m_up;
  // Among names the lower one yields, among signs the higher. Of two names at 100 and 140 the
  // first gets higher = 40 and gives way, the second gets -40 and stays. Within 1 unit the one
  // farther right yields, so that they don't swap places over a trifle.
  float higher = other.m_place.y - m_place.y;
  if (std::abs(higher) < 1) return other.m_place.x < m_place.x;
  return m_up ? higher < 0 : higher > 0;
}

// For what stays also he who stands over his name: it isn't to lie across his feet.
Rect GivesWay::AreaOf(const GivesWay& other) const {
  constexpr float person = 120;
  Rect area = other.m_area;
  if (m_stays && !other.m_up) area.height += person;
  return area;
}

// The name of somebody whose feet are at the screen's lower edge lies on them.
Vec3 GivesWay::OnScreen(Vec3 place, float belowIt) const {
  constexpr float margin = 8;
  Rect screen = ScreenInUI();
  // With the screen's edge at -320, a place at -300 and 30 below it, the name would end at -330
  // and is raised by -320 + 8 + 330 = 18.
  float hidden = screen.y + margin - (place.y - belowIt);
  bool isSeen = place.y > screen.y;
  return {place.x, place.y + (isSeen && !m_up ? std::max(hidden, 0.f) : 0), place.z};
}

void GivesWay::Settle() {
  bool isGone = !Owner();  // since this frame, and not yet told
  if (!isGone && m_settling.IsNew() && m_area.width > 0) StandAt(m_told);
}

void GivesWay::StandAt(Vec3 place) {
  constexpr float perSecond = 300;
  constexpr int steps = 10;
  const float most = m_up ? 0 : m_stays ? 8 : 60;  // farther off it would mislead
  Bounds own = Widget::BoundsOf(Owner(), Owner());
  m_told = place;
  place = OnScreen(place, -own.min.y);
  Rect wanted = {place.x + own.min.x, place.y + own.min.y, own.Size().x, own.Size().y};
  auto panel = Owner()->Get<Panel>();
  m_isSeen = !panel || panel->GetAlpha() > 0;
  m_place = place;
  m_area = wanted;
  // Getting past one plate may end on the next, so it looks again; the limit keeps a crowd from
  // holding up the frame.
  for (int i = 0; i < steps; ++i) {
    auto covered = std::ranges::find_if(Plates(), [this](const GivesWay* other) {
      return other != this && other->m_isSeen && other->m_findsRoom && YieldsTo(*other) &&
             m_area.Overlaps(AreaOf(*other));
    });
    if (covered == Plates().end()) break;
    const Rect& taken = (*covered)->m_area;
    bool above = (*covered)->m_up && m_area.Centre().y > taken.Centre().y;
    m_area.y = above ? taken.Top() : taken.y - m_area.height;
  }
  float aside = m_area.y - wanted.y, step = m_settling.Step(perSecond);
  // For a sign the most is 0, so being pushed at all means no room. Without room it slides back to
  // its own place, and others no longer count it.
  m_findsRoom = std::abs(aside) <= most;
  m_aside += std::clamp((m_findsRoom ? aside : 0) - m_aside, -step, step);
  Owner()->SetPosition(place + Vec3{0, m_aside, 0});
}

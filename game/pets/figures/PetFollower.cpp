/*
 * Works out in each frame where the pet should stand, and turns changes of that place into notices
 * to walk or to halt. It moves nothing itself: the listeners do, and the position read in the next
 * frame shows whether the pet has arrived. The same clock check that starts a show is held off
 * while the pet walks.
 */
#include "game/pets/figures/PetFollower.h"

#include <limits>

#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "engine/stage/Navigation.h"

COMPONENT(PetFollower);

// Later than any game time, so the check in OnFrame does not pass.
static constexpr double never = std::numeric_limits<double>::max();

void PetFollower::OnCreated() {
  m_actingTime = never;
}

void PetFollower::DropReferences() {
  m_target = nullptr;
  MoveToNotify.Clear();
  StopMoveNotify.Clear();
  ActingNotify.Clear();
}

// Nobody stands there, or between them.
static bool IsFree(Vec3 from, Vec3 side) {
  constexpr float onTheSpot = 0.01f;
  return Navigation::FindGround(from + side * 0.5f, onTheSpot) &&
         Navigation::FindGround(from + side, onTheSpot);
}

Vec3 PetFollower::PlaceBeside(Vec3 target) const {
  bool isLeft = Owner()->Position().x < target.x;
  Vec3 side = {isLeft ? -m_followDistance : m_followDistance, 0, 0};
  // The far side is taken only if it is free and the near one is not. With the target at x 10, the
  // pet at 4 and a distance of 1.1, that is 8.9, or else 11.1.
  return target + (IsFree(target, side) || !IsFree(target, -side) ? side : -side);
}

void PetFollower::RestFromNow() {
  constexpr float shortest = 3, longest = 7;
  m_actingTime = Clock::GameTime() + RandomFloat(shortest, longest);
}
void PetFollower::ActingEnd() {
  RestFromNow();
}

// It lets him pass before it runs after him, and comes to his side where he halts.
Vec3 PetFollower::NextPlace() {
  constexpr float farBehind = 2;
  Vec3 target = m_target->Position();
  bool runs = std::exchange(m_lastTarget, target) != target;
  if (!runs) return PlaceBeside(target);
  return Distance(target, Owner()->Position()) > farBehind ? target : m_place;
}

void PetFollower::OnFrame() {
  constexpr float still = 0.00001f, near = 0.1f;
  if (!m_target) return;
  Vec3 place = NextPlace(), own = Owner()->Position();
  if (Distance(place, m_place) > near) {
    m_place = place;
    if (Distance(place, own) > near) {
      m_needMove = true;
      m_actingTime = never;
      MoveToNotify(place);
    }
  } else if (m_needMove && Distance(own, m_lastPos) < still) {
    m_needMove = false;
    RestFromNow();
    StopMoveNotify();
  }
  m_lastPos = own;
  if (Clock::GameTime() <= m_actingTime) return;
  // Cleared before the notice, so a show is asked for once; ActingEnd sets the next time.
  m_actingTime = never;
  ActingNotify({this, &PetFollower::ActingEnd});
}

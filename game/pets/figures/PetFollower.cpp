#include "game/pets/figures/PetFollower.h"

#include <limits>

#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"

COMPONENT(PetFollower);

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

bool PetFollower::CheckNeedMove() const {
  return Distance(m_target->Position(), Owner()->Position()) > m_followDistance;
}

void PetFollower::RestFromNow() {
  constexpr float shortest = 3, longest = 7;
  m_actingTime = Clock::GameTime() + RandomFloat(shortest, longest);
}
void PetFollower::ActingEnd() {
  RestFromNow();
}

void PetFollower::OnFrame() {
  constexpr float still = 0.00001f;
  if (!m_target) return;
  Vec3 target = m_target->Position();
  if (Distance(target, m_targetLastPos) >= still) {
    if (CheckNeedMove()) {
      m_needMove = true;
      m_actingTime = never;
      MoveToNotify(target);
    }
  } else if (m_needMove && !CheckNeedMove()) {
    m_needMove = false;
    RestFromNow();
    StopMoveNotify();
  }
  m_targetLastPos = target;
  if (Clock::GameTime() <= m_actingTime) return;
  m_actingTime = never;
  ActingNotify({this, &PetFollower::ActingEnd});
}

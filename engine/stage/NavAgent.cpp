/*
 * Moves an object along the corners that Navigation finds. SetDestination fills m_way; OnFrame
 * gathers pace, spends its step on the corners, drops those it has passed and turns the object.
 */
#include "engine/stage/NavAgent.h"

#include "engine/scene/Clock.h"
#include "engine/stage/Navigation.h"
#include "engine/stage/Walkable.h"

COMPONENT(NavAgent)
    .Field("speed", &NavAgent::speed)
    .Field("acceleration", &NavAgent::acceleration)
    .Field("angularSpeed", &NavAgent::angularSpeed);

void NavAgent::SetDestination(Vec3 point) {
  constexpr float beside = 3;
  Vec3 from = Owner()->Position();
  if (Walkable::AllRunning().empty()) point.y = from.y;
  auto ground = Navigation::FindGround(point, beside);
  if (!ground) Throw("nobody can walk there");
  m_way = Navigation::FindWay(from, *ground);
  // The list then holds his own place, so OnFrame has nothing to walk.
  if (m_way.empty()) m_way = {from};
}

Vec3 NavAgent::GetDestination() const {
  return m_way.empty() ? Owner()->Position() : m_way.back();
}

void NavAgent::OnFrame() {
  Vec3 place = Owner()->Position();
  if (m_way.empty() || place == m_way.back()) return void(m_pace = 0);
  m_pace = std::min(m_pace + acceleration * Clock::Delta(), speed);
  float step = m_pace * Clock::Delta();
  Vec3 way = m_way[0] - place;
  // What is left of a step goes on round the corner: of 0.5, with the corner 0.2 away, 0.3 remain.
  // The last corner is kept as the destination.
  while (m_way.size() > 1 && Distance(place, m_way[0]) <= step) {
    step -= Distance(place, m_way[0]);
    place = m_way[0];
    m_way.erase(m_way.begin());
  }
  Owner()->SetPosition(MoveTowards(place, m_way[0], step));
  way.y = 0;
  if (way.SquaredLength() > 0) {
    Owner()->SetRotation(
        RotateTowards(Owner()->Rotation(), Quat::Looking(way), angularSpeed * Clock::Delta()));
  }
}

/*
 * Lets the free end of an object trail behind its parent. A damped spring in world space pulls the
 * end to its place of rest; the swing is then taken into the parent's space and becomes a limited
 * turn about the point where it hangs.
 */
#include "engine/motion/Sways.h"

#include "engine/scene/Clock.h"

COMPONENT(Sways)
    .Field("from", &Sways::from)
    .Field("to", &Sways::to)
    .Field("most", &Sways::most)
    .Field("forwards", &Sways::forwards);

void Sways::OnLateFrame() {
  constexpr float pull = 170, drag = 10;  // for each unit that its end is away, and of its speed
  constexpr float longestStep = 1 / 40.f, unseen = 0.004f;
  Ref<GameObject> above = Owner()->Parent();
  Vec3 rest = above->ToWorld(from + to);
  float scale = above->WorldScale().y;
  float seconds = Clock::Delta();
  // After a jump of more than three lengths it starts at rest instead of whipping across.
  bool isElsewhere = (rest - m_end).Length() > 3 * to.Length() * scale;
  if (m_isNew || isElsewhere) m_end = rest, m_speed = {}, m_isNew = false;
  // Short steps keep the spring from overshooting more and more: 0.06 seconds become 0.025, 0.025
  // and 0.01.
  for (; seconds > 0; seconds -= longestStep) {
    float step = std::min(seconds, longestStep);
    m_speed += ((rest - m_end) * pull - m_speed * drag) * step;
    m_end += m_speed * step;
  }
  Vec3 away = above->Rotation().Inverse() * ((m_end - rest) / scale);
  bool rests = away.Length() < unseen;
  if (rests && m_rests) return;
  m_rests = rests;
  away.z = std::min(away.z, forwards);
  Turn(rests ? Quat() : RotateTowards({}, Quat::Between(to, to + away), most));
}

// Round the place where it hangs.
void Sways::Turn(Quat rotation) {
  Owner()->SetLocalRotation(rotation);
  // This offset keeps the point from where it is under the turn.
  Owner()->SetLocalPosition(from - rotation * from);
}

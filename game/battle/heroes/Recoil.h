// Recoil: the way of somebody who is struck. He flies back, trembles while time is held, and is in his place
// again before the attack has ended; who has been slain stays where he fell, and most are flung there:
// through the air, and a little further along the ground.
#pragma once

#include "engine/base/Math.h"

class Recoil {
 public:
  enum class End { Returns, Stays, Flung };
  Recoil() = default;
  // From where he is then, so far beside his place; who is flung flies as high as the way says. Times are the
  // battle clock's.
  Recoil(Vec3 from, Vec3 way, End end, double time) : m_from(from), m_way(way), m_end(end), m_begin(time) {}
  Vec3 At(double time) const;
  // While he flies: where his number waits for him. Who is flung leaves it behind.
  Vec3 Ahead(double time) const;
  bool IsFlung() const { return m_end == End::Flung; }

 private:
  Vec3 Thrown(float seconds) const;
  Vec3 Flung(float seconds) const;

  Vec3 m_from, m_way;
  End m_end = End::Returns;
  double m_begin = 0;
};

// Recoil: the way of somebody who is struck. He flies back, trembles while time is held, and is in his place
// again before the attack has ended; who has been slain stays where he fell.
#pragma once

#include "engine/base/Math.h"

class Recoil {
 public:
  Recoil() = default;
  // From where he is then, so far beside his place. Times are the battle clock's.
  Recoil(Vec3 from, Vec3 way, bool returns, double time)
      : m_from(from), m_way(way), m_returns(returns), m_begin(time) {}
  Vec3 At(double time) const;
  Vec3 Ahead(double time) const;  // while he flies: where he will mostly be

 private:
  Vec3 m_from, m_way;
  bool m_returns = true;
  double m_begin = 0;
};

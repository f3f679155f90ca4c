// Settling: whatever has just come to a scene, with all that covers it or takes its place, is at once as it
// should be; only later does it change little by little.
#pragma once

#include <limits>

#include "engine/scene/Clock.h"

class Settling {
 public:
  void Begin() { m_since = Clock::GameTime(); }
  bool IsNew() const { return Clock::GameTime() - m_since < 1; }
  float Step(float perSecond) const {  // the most that changes in this frame
    return IsNew() ? std::numeric_limits<float>::max() : perSecond * Clock::Delta();
  }

 private:
  double m_since = 0;
};

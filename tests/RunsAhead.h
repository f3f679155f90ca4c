#pragma once

#include "engine/scene/Clock.h"
#include "engine/scene/World.h"

// Whether frames of fixed steps take less time than they count, as they do while nothing real is waited for.
// Who expects that leaves a busy machine more time.
constexpr double soon = 0.2, sometime = 30;

inline bool RunsAhead(double step) {
  Clock::UseFixedSteps(step);
  double start = Clock::SteadyNow();
  for (int i = 0; i < 2; ++i) World::Frame();
  return Clock::SteadyNow() - start < step;
}

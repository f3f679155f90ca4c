#pragma once

#include "engine/scene/Clock.h"
#include "engine/scene/World.h"

// Whether frames of fixed steps take less time than they count, as they do while nothing real is waited for.
inline bool RunsAhead() {
  Clock::UseFixedSteps(0.2);
  World::Frame();
  double start = Clock::SteadyNow();
  World::Frame();
  return Clock::SteadyNow() - start < 0.15;
}

// NavObstacle: a round thing that agents walk around.
#pragma once

#include "engine/scene/Listed.h"

class NavObstacle : public Listed<NavObstacle> {
 public:
  float radius = 0.5f;
};

// Walkable: level ground that agents may walk on. Put one on each room, bridge or square of a scene; where
// two overlap, one can pass. A scene without any is open everywhere.
#pragma once

#include "engine/scene/Listed.h"

class Walkable : public Listed<Walkable> {
 public:
  Vec2 size = {10, 10};  // along x and z; it turns with its object

  Vec3 Closest(Vec3 point) const;
};

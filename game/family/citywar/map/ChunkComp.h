// How much of the ground a piece of the map covers.
#pragma once

#include "engine/scene/Component.h"

class ChunkComp : public Component {
 public:
  Vec3 Center, Extends;  // half its size
};

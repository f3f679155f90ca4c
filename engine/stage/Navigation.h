// Navigation: the ground that agents walk on, as all running Walkables and NavObstacles make it.
#pragma once

#include <optional>
#include <vector>

#include "engine/base/Math.h"

namespace Navigation {

// The nearest point that one may stand on, on the ground's height; nothing when the ground is further away.
std::optional<Vec3> FindGround(Vec3 point, float mostAway);

// The corners of a short way, without its beginning. It ends as near as one can get; none for who is there.
std::vector<Vec3> FindWay(Vec3 from, Vec3 to);

}  // namespace Navigation

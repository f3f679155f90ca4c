// Solid: the simple bodies that everything in the scene is put together from. Each fits into a cube of size 1
// round the origin.
#pragma once

#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Math.h"

// A plane lies level and is seen from above; a card stands upright, and is seen from both sides.
ENUM(Solid, std::int32_t, Box = 0, Sphere = 1, Capsule = 2, Cylinder = 3, Cone = 4, Disc = 5, Plane = 6,
     Card = 7)

struct SolidFaces {
  std::vector<Vec3> points, normals;    // one of each for each corner
  std::vector<std::vector<int>> faces;  // flat ones of three corners or more, clockwise from outside
  bool isFlat = false;                  // lies on the ground
  bool isOpen = false;                  // shows its back, too
};
const SolidFaces& FacesOf(Solid solid);

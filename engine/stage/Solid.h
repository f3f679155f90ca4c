// Solid: the simple bodies that everything in the scene is put together from. Each fits into a cube of size 1
// round the origin.
#pragma once

#include <array>
#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Math.h"

// A disc and a plane lie level and are seen from above; a card stands upright, and is seen from both sides. A
// mask is the front half of a sphere, for what is painted on it. A dome has no floor, a ring neither floor
// nor lid; a hoop is the rim of a disc. A blade has its point above and an edge on each side; a crescent is
// one that bends towards +x. A rock has uneven sides, a peak ridges and no floor. A cape hangs down
// from who looks along +z. A limb is a capsule that is thinner below; a shoe's toe points along +z, and the
// fingers of a fist lie round an upright shaft.
// What bends grows upwards at -x and falls over towards +x: a lock of hair and a feather end in a point, a
// tuft and a mane, which is long and straighter, in strands. A ribbon flies along +x. A skirt is a cone with
// folds, a ruff a ring of points that hang down.
ENUM(Solid, std::int32_t, Box = 0, Sphere = 1, Capsule = 2, Cylinder = 3, Cone = 4, Disc = 5, Plane = 6,
     Card = 7, Dome = 8, Ring = 9, Blade = 10, Crescent = 11, Rock = 12, Hoop = 13, Peak = 14, Mask = 15,
     Cape = 16, Limb = 17, Shoe = 18, Fist = 19, Lock = 20, Tuft = 21, Mane = 22, Feather = 23, Ribbon = 24,
     Skirt = 25, Ruff = 26)

struct SolidShape {
  struct Point {
    Vec3 at, normal;
    friend bool operator==(const Point&, const Point&) = default;
  };
  // Where two faces meet, or where one ends. On a level sheet those between its pieces are left out.
  struct Edge {
    int face, other;                    // other: -1 for none
    std::array<int, 2> points, beyond;  // of the first face, clockwise, and of the other at the same places
  };
  std::vector<Point> points;
  std::vector<std::array<int, 4>> faces;  // clockwise from outside; a triangle's last corner is there twice
  std::vector<Edge> edges;
  std::vector<int> places;  // of each point: the first one that lies there
  bool isFlat = false;      // lies on the ground
  bool isOpen = false;      // shows its back, too

  // As smooth as it has to be where it is so many pixels large.
  static const SolidShape& Of(Solid solid, float pixels);
};

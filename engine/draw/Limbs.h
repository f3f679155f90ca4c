// Limbs: bodies for painted beasts, out of smooth lines that grow thinner.
#pragma once

#include "engine/draw/Canvas.h"

namespace Shapes {

using Points = std::vector<Vec2>;

// From one width to another.
struct Taper {
  constexpr Taper(float width) : from(width), to(width) {}
  constexpr Taper(float from, float to) : from(from), to(to) {}
  float At(float share) const { return from + (to - from) * share; }

  float from, to;
};

constexpr int kSmoothSteps = 8;  // from one point of a smooth line to the next

Points Smooth(const Points& points);  // through all of them, without corners
Points Mirrored(Points points, float axis);
Shape Joined(std::vector<Shape> shapes);
Shape Spike(const Points& corners);
Shape Limb(Taper width, const Points& points);

}  // namespace Shapes

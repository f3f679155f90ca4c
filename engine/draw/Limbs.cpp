/*
 * Builds shapes as functions from a point to its distance from an outline. Limb runs its points
 * through Smooth, cuts the line into pieces of kSmoothSteps, and merges them with Joined; Near
 * wraps each piece and the whole, so that distant points skip the costly sums.
 */
#include "engine/draw/Limbs.h"

#include <algorithm>

namespace Shapes {

// A shape that goes no further than so much beyond these points. Far away it doesn't matter how far.
static Shape Near(const Points& points, float margin, Shape shape) {
  auto [left, right] = std::ranges::minmax(points, {}, &Vec2::x);
  auto [low, high] = std::ranges::minmax(points, {}, &Vec2::y);
  Vec2 from = {left.x - margin, low.y - margin}, to = {right.x + margin, high.y + margin};
  return [=, shape = std::move(shape)](Vec2 p) {
    // The larger overshoot along one axis, which never exceeds the true distance to the box.
    float away = std::max(std::max(from.x - p.x, p.x - to.x), std::max(from.y - p.y, p.y - to.y));
    return away > 16 ? away : shape(p);
  };
}

Points Smooth(const Points& points) {
  Points smooth;
  for (std::size_t i = 0; i + 1 < points.size(); ++i) {
    Vec2 a = points[i], b = points[i + 1], before = i > 0 ? points[i - 1] : a;
    // Slopes come from both neighbours, so adjoining pieces meet without a corner; at the ends the
    // point itself stands in for the missing one.
    Vec2 after = i + 2 < points.size() ? points[i + 2] : b, out = (b - before) * 0.5f,
         in = (after - a) * 0.5f;
    for (int step = 0; step < kSmoothSteps; ++step) {
      float t = static_cast<float>(step) / kSmoothSteps, t2 = t * t, t3 = t2 * t;
      smooth.push_back(a * (2 * t3 - 3 * t2 + 1) + out * (t3 - 2 * t2 + t) + b * (3 * t2 - 2 * t3) +
                       in * (t3 - t2));
    }
  }
  // t stops short of 1, so the last point is added here: three points give 2 * 8 + 1 = 17. The
  // list mustn't be empty.
  smooth.push_back(points.back());
  return smooth;
}

Shape Joined(std::vector<Shape> shapes) {
  return [shapes = std::move(shapes)](Vec2 p) {
    float nearest = 1e9f;
    for (const Shape& shape : shapes) nearest = std::min(nearest, shape(p));
    return nearest;
  };
}

Shape Spike(const Points& corners) {
  return Near(corners, 0, Polygon(corners));
}

Shape Limb(Taper width, const Points& points) {
  Points line = Smooth(points);
  auto last = static_cast<float>(line.size() - 1);
  std::vector<Shape> parts;
  for (std::size_t from = 0; from + 1 < line.size(); from += kSmoothSteps) {
    Points part(line.begin() + from, line.begin() + from + kSmoothSteps + 1);
    // Half widths at both ends of the piece. With three points and a width from 8 to 4, the pieces
    // go from 4 to 3 and from 3 to 2.
    Taper its = {width.At(from / last) / 2, width.At((from + kSmoothSteps) / last) / 2};
    parts.push_back(Near(part, std::max(its.from, its.to), [part, its](Vec2 p) {
      float nearest = 1e9f;
      for (int i = 0; i < kSmoothSteps; ++i) {
        Vec2 way = part[i + 1] - part[i], there = p - part[i];
        float along = Clamp01((there.x * way.x + there.y * way.y) / (way.x * way.x + way.y * way.y));
        // Distance to the nearest spot on this stretch, less the half width there: below zero
        // inside the limb.
        nearest = std::min(nearest, (there - way * along).Length() - its.At((i + along) / kSmoothSteps));
      }
      return nearest;
    }));
  }
  return Near(line, std::max(width.from, width.to) / 2, Joined(std::move(parts)));
}

Points Mirrored(Points points, float axis) {
  for (Vec2& point : points) point.x = 2 * axis - point.x;
  return points;
}

}  // namespace Shapes

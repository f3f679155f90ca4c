/*
 * Tests a ray or a point against a turned box by bringing it into the box's own axes, where each
 * axis can be handled alone. Both tests share a half size that is made positive, so mirrored
 * scales keep the lower bound below the upper.
 */
#include "engine/stage/BoxCollider.h"

#include <algorithm>

COMPONENT(BoxCollider).Base<Collider>().Field("size", &BoxCollider::size);

Vec3 BoxCollider::GetHalfSize() const {
  Vec3 whole = Scaled(size, Owner()->WorldScale());
  return Vec3{std::abs(whole.x), std::abs(whole.y), std::abs(whole.z)} * 0.5f;
}

// Between the two planes of each axis there is a part of the ray; where all three parts overlap it is inside.
float BoxCollider::Hit(const Ray& ray) const {
  Quat back = Owner()->Rotation().Inverse();
  Vec3 origin = back * (ray.origin - GetCentre()), way = back * ray.direction, half = GetHalfSize();
  float in = 0, out = std::numeric_limits<float>::infinity();
  for (float Vec3::*axis : {&Vec3::x, &Vec3::y, &Vec3::z}) {
    // Parallel to these two planes: a start beyond them misses, otherwise this axis sets no limit.
    if (std::abs(way.*axis) < 1e-9f) {
      if (std::abs(origin.*axis) > half.*axis) return -1;
      continue;
    }
    float first = (-half.*axis - origin.*axis) / (way.*axis),
          second = (half.*axis - origin.*axis) / (way.*axis);
    in = std::max(in, std::min(first, second));
    out = std::min(out, std::max(first, second));
  }
  // From z = -5 along +z with half size 1, in is 4 and out 6. A start inside gives 0.
  return in <= out ? in : -1;
}

Vec3 BoxCollider::Closest(Vec3 point) const {
  Quat rotation = Owner()->Rotation();
  Vec3 from = rotation.Inverse() * (point - GetCentre()), half = GetHalfSize();
  Vec3 inside = {Clamp(from.x, -half.x, half.x), Clamp(from.y, -half.y, half.y),
                 Clamp(from.z, -half.z, half.z)};
  return GetCentre() + rotation * inside;
}

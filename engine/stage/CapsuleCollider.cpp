/*
 * Reduces the capsule to a segment with a radius, in world space and anew for each query, so that
 * nearest points and ray hits both come down to the distance from that segment.
 */
#include "engine/stage/CapsuleCollider.h"

#include <algorithm>

COMPONENT(CapsuleCollider)
    .Base<Collider>()
    .Field("radius", &CapsuleCollider::radius)
    .Field("height", &CapsuleCollider::height);

CapsuleCollider::Body CapsuleCollider::GetBody() const {
  Vec3 scale = Owner()->WorldScale();
  float wide = radius * std::max(std::abs(scale.x), std::abs(scale.z));
  // The round ends are taken off the height: height 2 and radius 0.5 at scale 1 leave 1 - 0.5 =
  // 0.5 to each side of the middle.
  float half = std::max(height / 2 * std::abs(scale.y) - wide, 0.f);
  return {GetCentre(), Owner()->Up() * half, wide};
}

Vec3 CapsuleCollider::Body::OnAxis(Vec3 point) const {
  float square = half.SquaredLength();
  return square > 0 ? middle + half * Clamp(Dot(point - middle, half) / square, -1.f, 1.f) : middle;
}

Vec3 CapsuleCollider::Closest(Vec3 point) const {
  Body body = GetBody();
  return MoveTowards(body.OnAxis(point), point, body.radius);
}

// Steps along the ray as far as it is free, which soon comes to the surface or past it.
float CapsuleCollider::Hit(const Ray& ray) const {
  Body body = GetBody();
  float reach = Distance(ray.origin, body.middle) + body.half.Length() + body.radius, along = 0;
  for (int i = 0; i < 100 && along <= reach; ++i) {
    Vec3 at = ray.At(along);
    float free = Distance(at, body.OnAxis(at)) - body.radius;
    // A ray that starts inside gets 0 here, which counts as a hit.
    if (free < 0.001f) return along;
    along += free;
  }
  return -1;
}

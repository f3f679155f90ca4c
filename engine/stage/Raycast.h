// Raycast: what a ray hits first in the scene.
//
//   if (auto hit = Raycast(camera->RayThrough(pointer))) WalkTo(hit->point);
#pragma once

#include <limits>
#include <optional>

#include "engine/stage/Collider.h"

struct RayHit {
  Ref<GameObject> object;
  Ref<Collider> collider;
  Vec3 point;
  float distance;
};

// The nearest running collider whose object is on one of the layers.
std::optional<RayHit> Raycast(const Ray& ray, float maxDistance = std::numeric_limits<float>::infinity(),
                              std::uint32_t layers = ~0u);

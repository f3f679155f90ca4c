// BoxCollider: a box that turns with its object.
#pragma once

#include "engine/stage/Collider.h"

class BoxCollider : public Collider {
 public:
  Vec3 size = {1, 1, 1};

  float Hit(const Ray& ray) const override;
  Vec3 Closest(Vec3 point) const override;

 private:
  Vec3 GetHalfSize() const;
};

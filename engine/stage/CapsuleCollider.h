// CapsuleCollider: an upright pole with round ends; one that is no higher than wide is a ball.
#pragma once

#include "engine/stage/Collider.h"

class CapsuleCollider : public Collider {
 public:
  float radius = 0.5f;
  float height = 2;  // with its ends

  float Hit(const Ray& ray) const override;
  Vec3 Closest(Vec3 point) const override;

 private:
  struct Body {
    Vec3 middle, half;  // from the middle to the centre of its upper end
    float radius;
    Vec3 OnAxis(Vec3 point) const;
  };
  Body GetBody() const;
};

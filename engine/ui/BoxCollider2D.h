// BoxCollider2D: where an object can be touched. Disabled it lets touches through. An object may have
// several; a full-screen one blocks everything below it.
//
// Touches go to the collider that lies on top: the highest panel, then the highest widget depth (of the
// widget on the object, else the lowest below it), then the later in the tree.
#pragma once

#include "engine/scene/Component.h"

class BoxCollider2D : public Component {
 public:
  // Unless it was set, the size and place of the object's widget, which it follows.
  Vec2 GetSize() const;
  void SetSize(Vec2 size);
  Vec2 GetOffset() const;  // of its centre, from the object's position
  void SetOffset(Vec2 offset);

  Bounds GetBounds() const;  // in the world
  bool Contains(Vec3 worldPoint) const;

  // The topmost enabled one at a point of the world, or none.
  static Ref<BoxCollider2D> At(Vec3 worldPoint);

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  Vec2 m_size, m_offset;
  bool m_set = false;
};

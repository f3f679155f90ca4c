// BoxCollider2D: where an object can be touched. Disabled it lets touches through. An object may have
// several; a full-screen one blocks everything below it.
//
// Touches go to the collider that lies on top: the highest panel, then the highest widget depth (of the
// widget on the object, else the lowest below it), then the later in the tree. What a panel clips can't be
// touched.
#pragma once

#include "engine/scene/Component.h"

class BoxCollider2D : public Component {
 public:
  // Unless they were set: those of the object's clip region or widget, or of all that it holds; they follow
  // it.
  Vec2 GetSize() const { return GetLocalRect().Size(); }
  void SetSize(Vec2 size);
  Vec2 GetOffset() const { return GetLocalRect().Centre(); }  // of its centre, from the object's position
  void SetOffset(Vec2 offset);

  Bounds GetBounds() const;  // in the world
  bool Contains(Vec3 worldPoint) const;

  // What lies in the object can't be touched by itself any more: all touches are the object's.
  static void TakeTouchesIn(const Ref<GameObject>& object);

  // The topmost enabled one at a point of the world, or none.
  static Ref<BoxCollider2D> At(Vec3 worldPoint);

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  FIELDS(BoxCollider2D);

  Rect GetLocalRect() const;

  Vec2 m_size = {-1, -1};  // below 0: not set
  Vec2 m_offset;
  bool m_isWhole = false;  // all that the object holds, though it is a widget itself
  std::size_t m_place = 0;  // among the running ones
};

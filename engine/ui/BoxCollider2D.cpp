/*
 * Keeps a list of the enabled colliders and finds the topmost one at a point. Each works out its
 * rectangle when asked, from a set size or from what its object shows, so it follows changes
 * without being told. At filters by that rectangle and by the panel's clipping, then compares the
 * rest by Place.
 */
#include "engine/ui/BoxCollider2D.h"

#include <climits>

#include "engine/ui/Panel.h"
#include "engine/ui/TreeOrder.h"

FIELDS_OF(BoxCollider2D)
    .Field("size", &BoxCollider2D::m_size)
    .Field("offset", &BoxCollider2D::m_offset)
    .Field("whole", &BoxCollider2D::m_isWhole);

static std::vector<BoxCollider2D*> s_colliders;

void BoxCollider2D::OnEnabled() {
  m_place = s_colliders.size();
  s_colliders.push_back(this);
}

// The last collider takes over the free place, so removal needs no search: when place 1 of 4 is
// left, number 3 moves there. The list therefore has no meaningful order.
void BoxCollider2D::OnDisabled() {
  s_colliders.back()->m_place = m_place;
  s_colliders[m_place] = s_colliders.back();
  s_colliders.pop_back();
}

void BoxCollider2D::SetSize(Vec2 size) {
  m_size = size;
}

void BoxCollider2D::SetOffset(Vec2 offset) {
  // An offset counts only with a set size, so the present size is fixed first, before the offset
  // changes.
  m_size = GetSize();
  m_offset = offset;
}

Rect BoxCollider2D::GetLocalRect() const {
  // A width of 0 counts as set. A size of 10 by 4 with offset (3, 0) reaches from -2 to 8 along x.
  if (m_size.x >= 0) return {m_offset.x - m_size.x / 2, m_offset.y - m_size.y / 2, m_size.x, m_size.y};
  Ref<Panel> panel = Owner()->Get<Panel>();
  // A clip region goes before everything that isn't set, even before "whole", which only passes
  // over the object's own widget.
  if (panel && panel->IsClipping()) return panel->GetClipRegion();
  if (Ref<Widget> widget = Owner()->Get<Widget>(); widget && !m_isWhole) return widget->GetLocalRect();
  return Widget::BoundsOf(Owner(), Owner()).Area();
}

Bounds BoxCollider2D::GetBounds() const {
  // The corners are turned with the object, and the bounds are the upright box round them.
  auto corners = CornersInWorld(*Owner(), GetLocalRect());
  Bounds bounds = {corners[0], corners[0]};
  for (Vec3 corner : corners) bounds.Include(corner);
  return bounds;
}

bool BoxCollider2D::Contains(Vec3 worldPoint) const {
  Vec3 scale = Owner()->WorldScale();
  if (scale.x == 0 || scale.y == 0) return false;  // seen from there, every point is its middle
  return GetLocalRect().Contains(Owner()->ToLocal(worldPoint).XY());
}

namespace {

// What decides which of two colliders lies on top.
struct Place {
  explicit Place(const Ref<BoxCollider2D>& collider)
      : collider(collider), object(collider->Owner()), panel(Panel::Above(object)) {
    if (Ref<Widget> own = object->Get<Widget>()) {
      depth = own->GetDepth();
      return;
    }
    // INT_MAX stands for no widget found, and becomes depth 0.
    depth = INT_MAX;
    for (auto widget : object->All<Widget>(true)) depth = std::min(depth, widget->GetDepth());
    if (depth == INT_MAX) depth = 0;
  }
  bool IsAbove(const Place& other) const {
    if (panel == other.panel) {
      return depth != other.depth ? depth > other.depth : IsLaterInTree(*object, *other.object);
    }
    // A collider under a panel lies above one without. Between two panels the widgets' depths
    // don't count.
    if (!panel || !other.panel) return static_cast<bool>(panel);
    Panel::Order order = panel->GetOrder(), itsOrder = other.panel->GetOrder();
    if (order != itsOrder) return order > itsOrder;
    return IsLaterInTree(*panel->Owner(), *other.panel->Owner());
  }

  Ref<BoxCollider2D> collider;
  Ref<GameObject> object;
  // Must stay declared after object, from which it is initialised.
  Ref<Panel> panel;
  int depth;
};

}  // namespace

void BoxCollider2D::TakeTouchesIn(const Ref<GameObject>& object) {
  if (!object) return;
  object->ForAll(ClassOf<BoxCollider2D>(), false, [&](const Ref<Component>& collider) {
    // The object's own colliders stay as they are.
    if (collider->Owner() != object) collider->SetEnabled(false);
  });
}

Ref<BoxCollider2D> BoxCollider2D::At(Vec3 worldPoint) {
  std::optional<Place> top;
  for (BoxCollider2D* collider : s_colliders) {
    if (collider->IsGone() || !collider->Contains(worldPoint)) continue;
    // Made only for colliders that contain the point, as it may have to go through all widgets
    // below the object.
    Place place(collider);
    if (place.panel && !place.panel->Shows(worldPoint)) continue;
    if (!top || place.IsAbove(*top)) top = place;
  }
  return top ? top->collider : nullptr;
}

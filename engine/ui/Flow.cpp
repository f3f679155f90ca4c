// Gives a place to what a tree's file leaves unplaced, so that a plain list of names is a readable screen:
// one below the other, in columns round the parent's middle.
#include "engine/assets/Trees.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Widget.h"

namespace {

constexpr float tallest = 640, gap = 8;

// A group whose contents have places lies where it lies; so does a background.
bool Flows(const GameObject& object, const Placed& placed) {
  if (placed.count(&object) || !object.IsActive()) return false;
  if (object.Get<Widget>()) return !object.Name().Lower().Contains("bg");
  for (int i = 0; i < object.ChildCount(); ++i) {
    if (placed.count(object.Child(i).Get())) return false;
  }
  return true;
}

void Flow(GameObject& parent, const Placed& placed) {
  if (parent.Get<Layout>()) return;
  struct Part {
    Ref<GameObject> object;
    Bounds box;
    int column;
  };
  std::vector<Part> parts;
  std::vector<Vec2> columns;  // their sizes
  for (const Ref<GameObject>& child : parent.Children()) {
    Bounds box = Widget::BoundsOf(child, &parent);
    Vec3 size = box.Size();
    if (!Flows(*child, placed) || size == Vec3()) continue;
    if (columns.empty() || columns.back().y + size.y > tallest) columns.push_back({0, 0});
    parts.push_back({child, box, static_cast<int>(columns.size()) - 1});
    columns.back() = {std::max(columns.back().x, size.x), columns.back().y + size.y + gap};
  }
  if (parts.size() < 2) return;

  float width = -gap;
  for (Vec2 column : columns) width += column.x + gap;
  int column = -1;
  float left = -width / 2 - gap, right = left, top = 0;
  for (Part& part : parts) {
    if (part.column != column) {
      column = part.column;
      left = right + gap;
      right = left + columns[column].x;
      top = (columns[column].y - gap) / 2;
    }
    Vec3 size = part.box.Size(), centre = part.box.Centre();
    Vec3 wanted = {(left + right) / 2, top - size.y / 2, centre.z};
    part.object->SetLocalPosition(part.object->LocalPosition() + wanted - centre);
    top -= size.y + gap;
  }
}

const bool isKnown = (OnUnplaced(&Flow), true);

}  // namespace

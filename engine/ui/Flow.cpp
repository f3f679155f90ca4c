// Where the parts of a tree lie that its file gives no place: one below the other on their ground, in further
// columns where there are many, and side by side on a long strip. So a plain tree is readable already.
#include <algorithm>

#include "engine/assets/Trees.h"
#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UIRoot.h"

namespace {

constexpr float kGap = 12;
constexpr float kHeader = 0.2f;          // the upper part of a ground, where titles are
constexpr float kCorner = 20;            // from there, a button that closes
constexpr float kStrip = 2.5f;           // a strip is so many times as wide as high
constexpr Vec2 kGround = {300, 200};     // a picture of that size lies under what follows it
constexpr float kLayer = 0.8f;           // and one that covers so much of the ground lies on it
constexpr Vec2 kEmptyLabel = {120, 28};  // the code will write something

// The object's own widget, in its parent's space.
Rect OwnRect(const GameObject& object) {
  Ref<Widget> widget = object.Get<Widget>();
  Rect rect = widget ? widget->GetLocalRect() : Rect();
  return {object.LocalPosition().x + rect.x, object.LocalPosition().y + rect.y, rect.width, rect.height};
}

// How many of the first children are large pictures with something after them.
int CountGrounds(const GameObject& parent) {
  int count = 0;
  for (; count < parent.ChildCount(); ++count) {
    Rect rect = OwnRect(*parent.Child(count));
    if (rect.width < kGround.x || rect.height < kGround.y) return count;
  }
  return 0;
}

Rect GroundOf(const GameObject& parent) {
  if (int grounds = CountGrounds(parent)) return OwnRect(*parent.Child(grounds - 1));
  Ref<Panel> panel = parent.Get<Panel>();
  if (panel && panel->IsClipping()) return panel->GetClipRegion();
  if (Ref<Widget> widget = parent.Get<Widget>()) return widget->GetLocalRect();
  return {-UIRoot::Width / 2, -UIRoot::Height / 2, UIRoot::Width, UIRoot::Height};
}

// Without what has its place along the upper edge: a title, say.
Rect RoomOn(const Rect& ground, const GameObject& parent, const Placed& placed) {
  float top = ground.Top();
  for (int i = CountGrounds(parent); i < parent.ChildCount(); ++i) {
    Rect rect = OwnRect(*parent.Child(i));
    bool isHeader = rect.Centre().y > ground.Top() - ground.height * kHeader;
    if (placed.count(parent.Child(i).Get()) && isHeader) top = std::min(top, rect.y);
  }
  return {ground.x, ground.y, ground.width, top - ground.y};
}

struct Part {
  GameObject* object;
  Rect box;  // round all that it shows, from its own position
  Vec2 at;   // of the box's upper left corner, from that of all parts: to the right and down
};

Rect BoxOf(GameObject& parent, const Ref<GameObject>& object) {
  Ref<Panel> panel = object->Get<Panel>();
  if (panel && panel->IsClipping()) return panel->GetClipRegion();
  Bounds box = Widget::BoundsOf(object, &parent);
  Vec3 size = box.Size(), corner = box.min - object->LocalPosition();
  if (size.y > 0) return {corner.x, corner.y, size.x, size.y};
  return {-kEmptyLabel.x / 2, -kEmptyLabel.y / 2, kEmptyLabel.x, kEmptyLabel.y};
}

bool IsStrip(const Rect& ground) {
  return ground.width > ground.height * kStrip;
}

// A cell for an item, say: its pictures lie on each other, its texts along the lower edge.
bool IsCell(const Rect& ground) {
  return !IsStrip(ground) && ground.width < kGround.x && ground.height < kGround.y;
}

// What stays in the middle: backgrounds, layers as large as the ground, groups whose parts have places, and
// points that only mark one.
bool Stays(const GameObject& object, const Rect& box, const Rect& ground, const Placed& placed) {
  if (Ref<Widget> widget = object.Get<Widget>()) {
    bool isLayer = box.width >= ground.width * kLayer && box.height >= ground.height * kLayer;
    return isLayer || object.Name().Contains("Bg") || (IsCell(ground) && !Cast<Label>(widget));
  }
  for (int i = 0; i < object.ChildCount(); ++i) {
    if (placed.count(object.Child(i).Get())) return true;
  }
  return !object.First<Widget>();
}

std::vector<Part> PartsOf(GameObject& parent, const Rect& ground, const Placed& placed) {
  std::vector<Part> parts;
  for (int i = CountGrounds(parent); i < parent.ChildCount(); ++i) {
    Ref<GameObject> object = parent.Child(i);
    Rect box = BoxOf(parent, object);
    if (placed.count(object.Get()) || Stays(*object, box, ground, placed)) continue;
    if (object->Name().Contains("Close")) {
      object->SetLocalPosition({ground.Right() - kCorner, ground.Top() - kCorner, 0});
    } else {
      parts.push_back({object.Get(), box, {}});
    }
  }
  return parts;
}

// Puts parts into lines, each in the middle of its line, and answers the size of all. Here x runs along the
// lines and y from one to the next.
Vec2 Arrange(std::vector<Part>& parts, float room, bool isStrip) {
  auto turned = [isStrip](Vec2 v) { return isStrip ? v : Vec2{v.y, v.x}; };
  Vec2 whole;
  for (std::size_t first = 0, next; first < parts.size(); first = next) {
    float length = 0, height = 0, start = first > 0 ? whole.y + kGap : 0;
    for (next = first; next < parts.size(); ++next) {
      Vec2 size = turned(parts[next].box.Size());
      if (next > first && length + size.x > room) break;
      parts[next].at = {length, 0};
      length += size.x + kGap;
      height = std::max(height, size.y);
    }
    for (std::size_t i = first; i < next; ++i) {
      float spare = height - turned(parts[i].box.Size()).y;
      parts[i].at = turned({parts[i].at.x, start + spare / 2});
    }
    whole = {std::max(whole.x, length - kGap), start + height};
  }
  return turned(whole);
}

void Put(GameObject& parent, const Placed& placed) {
  if (Ref<Layout> layout = parent.Get<Layout>()) return layout->Reposition();
  Rect ground = GroundOf(parent);
  std::vector<Part> parts = PartsOf(parent, ground, placed);
  Rect room = RoomOn(ground, parent, placed);
  bool scrolls = static_cast<bool>(parent.Get<ScrollView>()), isStrip = IsStrip(ground);
  float longest = scrolls || IsCell(ground) ? INFINITY : isStrip ? room.width : room.height - kGap;
  Vec2 whole = Arrange(parts, longest, isStrip);

  float left = room.Centre().x - whole.x / 2, top = room.Centre().y + whole.y / 2;
  if (scrolls) top = room.Top();
  if (IsCell(ground) && parent.ChildCount() > static_cast<int>(parts.size())) top = room.y + whole.y;
  for (const Part& part : parts) {
    part.object->SetLocalPosition({left + part.at.x - part.box.x, top - part.at.y - part.box.Top(), 0});
  }
}

const bool registered = (OnUnplaced(&Put), true);

}  // namespace

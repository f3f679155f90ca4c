#include "engine/play/Sight.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/World.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/UICamera.h"

namespace {

// Nothing from there up has faded away.
bool IsClear(Ref<GameObject> object) {
  for (; object; object = object->Parent()) {
    Ref<Panel> panel = object->Get<Panel>();
    Ref<Widget> widget = object->Get<Widget>();
    if ((panel && panel->GetAlpha() <= 0) || (widget && widget->GetAlpha() <= 0)) return false;
  }
  return true;
}

bool IsNamed(const GameObject& object, std::string_view path) {
  std::size_t slash = path.rfind('/');
  std::string_view name = slash == std::string_view::npos ? path : path.substr(slash + 1);
  if (object.Name().View() != name) return false;
  if (name.size() == path.size()) return true;
  Ref<GameObject> above = object.Parent();
  while (above && !IsNamed(*above, path.substr(0, slash))) above = above->Parent();
  return static_cast<bool>(above);
}

// How high an object lies: its panel's depth, then the place of its screen.
std::pair<int, int> HeightOf(const Ref<GameObject>& object) {
  Ref<Panel> panel = Panel::Above(object);
  return {panel ? panel->GetDepth() : INT_MIN, UICamera::ScreenOf(object)->IndexInParent()};
}

// All that it and what is below it cover on the screen, in pixels.
Rect AreaOf(const Ref<GameObject>& object) {
  Ref<UICamera> camera = UICamera::Main();
  Ref<BoxCollider2D> collider = object->Get<BoxCollider2D>();
  Bounds bounds = collider ? collider->GetBounds() : Widget::BoundsOf(object);
  Vec2 low = camera->ToScreen(bounds.min), high = camera->ToScreen(bounds.max), screen = Device::ScreenSize();
  return Rect{low.x, low.y, high.x - low.x, high.y - low.y}.Common({0, 0, screen.x, screen.y});
}

// A touch there is one of the object. Where it takes none itself, what it lies on does.
bool Reaches(Vec2 pixels, const Ref<GameObject>& object) {
  Ref<GameObject> touched = UICamera::WidgetAt(pixels);
  if (!touched) return false;
  return touched->IsBelow(object) || (!object->First<BoxCollider2D>() && object->IsBelow(touched));
}

// A line for each object that says or takes something; what only holds a single such one shares its line.
void Describe(const Ref<GameObject>& object, const Text& path, const Text& indent, std::string& lines) {
  if (!object->IsActive()) return;
  Ref<Label> label = object->Get<Label>();
  bool reads = label && label->IsVisible() && IsClear(object) && !label->GetText().IsEmpty();
  bool isOwn = reads || (object->Get<BoxCollider2D>() && Sight::IsShown(object));
  std::string below;
  Text name = path + object->Name(), deeper = indent + "  ";
  for (const Ref<GameObject>& child : object->Children()) Describe(child, "", deeper, below);
  if (below.empty() && !isOwn) return;
  bool isSingle = std::count(below.begin(), below.end(), '\n') == 1;
  if (isSingle && !reads) {
    lines += Str(indent, name, "/", Trimmed(below), "\n");
  } else {
    lines += Str(indent, name, reads ? Str(" \"", Sight::ReadText(object), "\"") : Text(), "\n", below);
  }
}

}  // namespace

namespace Sight {

std::vector<Ref<GameObject>> Find(std::string_view name) {
  std::vector<Ref<GameObject>> found;
  for (const Ref<GameObject>& root : World::Roots()) {
    root->Walk(true, [&](GameObject& object) {
      if (IsNamed(object, name) && IsShown(&object)) found.push_back(&object);
      return false;
    });
  }
  std::stable_sort(found.begin(), found.end(), [](auto& a, auto& b) { return HeightOf(a) > HeightOf(b); });
  return found;
}

bool IsShown(const Ref<GameObject>& object) {
  if (!object || !object->IsActiveInHierarchy() || !IsClear(object)) return false;
  List<Ref<Widget>> widgets = object->All<Widget>(true);
  return widgets.Count() == 0 || widgets.FindIndex([](auto& widget) { return widget->IsVisible(); }) >= 0;
}

Text ReadText(const Ref<GameObject>& object) {
  Ref<Label> label = object->First<Label>(true);
  if (!label) return nullptr;
  return label->HasMarkup() ? TextLayout::Plain(label->GetText()) : label->GetText();
}

std::optional<Vec2> PointOn(const Ref<GameObject>& object) {
  if (!UICamera::Main()) return {};
  Rect area = AreaOf(object);
  for (float y : {0.5f, 0.25f, 0.75f, 0.05f, 0.95f}) {
    for (float x : {0.5f, 0.25f, 0.75f, 0.05f, 0.95f}) {
      Vec2 point = {area.x + area.width * x, area.y + area.height * y};
      if (Reaches(point, object)) return point;
    }
  }
  return {};
}

Ref<GameObject> TouchedOn(const Ref<GameObject>& object) {
  return UICamera::Main() ? UICamera::WidgetAt(AreaOf(object).Centre()) : nullptr;
}

Text Describe() {
  std::string lines;
  for (const Ref<GameObject>& root : World::Roots()) ::Describe(root, "", "  ", lines);
  return lines;
}

}  // namespace Sight

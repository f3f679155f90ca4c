/*
 * Finds objects by name or text, judges whether a player could see them, and works out the pixel
 * where a finger would reach them. Find() walks the trees, keeps what IsNamed() and IsShown()
 * accept and sorts it by height; PointOn() takes one object's area and tries points in it until
 * Reaches() agrees. Bodies of the scene go through the main Camera and widgets through the
 * UICamera, and both end in screen pixels. Nothing is kept between calls, so an answer holds only
 * for the moment it is asked.
 */
#include "engine/play/Sight.h"

#include <algorithm>
#include <climits>

#include "engine/base/Numbers.h"
#include "engine/device/Device.h"
#include "engine/draw/LookName.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/World.h"
#include "engine/stage/Camera.h"
#include "engine/stage/Collider.h"
#include "engine/stage/TextMesh.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "engine/ui/ShowsAlone.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/UICamera.h"

namespace {

// Nothing from there up has faded away.
bool IsClear(Ref<GameObject> object) {
  // Only the nearest panel is asked whether it is hidden, while the loop takes the alpha of the
  // object and of each ancestor: one faded parent hides what is under it.
  Ref<Panel> own = Panel::Above(object);
  if (own && ShowsAlone::Hides(*own)) return false;
  for (; object; object = object->Parent()) {
    Ref<Panel> panel = object->Get<Panel>();
    Ref<Widget> widget = object->Get<Widget>();
    if ((panel && panel->GetAlpha() <= 0) || (widget && widget->GetAlpha() <= 0)) return false;
  }
  return true;
}

bool IsNamed(const GameObject& object, std::string_view path) {
  // The last part must fit the object itself, the rest some ancestor, which need not be the
  // parent. For "A/B/C" on an object C, the loop climbs until a B turns up that has an A above it
  // in turn; running out of ancestors means no.
  std::size_t slash = path.rfind('/');
  std::string_view name = slash == std::string_view::npos ? path : path.substr(slash + 1);
  bool isText = name.starts_with('=');
  if (isText ? Sight::TextOf(object).View() != name.substr(1) : object.Name().View() != name) return false;
  if (name.size() == path.size()) return true;
  Ref<GameObject> above = object.Parent();
  while (above && !IsNamed(*above, path.substr(0, slash))) above = above->Parent();
  return static_cast<bool>(above);
}

// How high an object lies: its panel's place, then that of its screen. The scene lies behind all panels.
std::pair<Panel::Order, int> HeightOf(const Ref<GameObject>& object) {
  Ref<Panel> panel = Panel::Above(object);
  if (!panel) return {{INT_MIN, 0, 0}, 0};
  return {panel->GetOrder(), UICamera::ScreenOf(object)->IndexInParent()};
}

Rect ScreenArea() {
  Vec2 size = Device::ScreenSize();
  return {0, 0, size.x, size.y};
}

// Whether the scene's camera has the point before it.
bool IsInView(Vec3 point) {
  Ref<Camera> camera = Camera::Main();
  // Without a camera the point gets a depth of -1 and fails the test below. So AreaOf() can use
  // the camera unchecked once IsInView() has said yes.
  Vec3 pixels = camera ? camera->WorldToScreen(point) : Vec3{0, 0, -1};
  return pixels.z > 0 && ScreenArea().Contains(pixels.XY());
}

// The box round what a body of the scene covers on the screen.
Rect AreaOf(const Collider& collider) {
  Ref<Camera> camera = Camera::Main();
  Vec3 centre = collider.GetCentre();
  Vec2 low = camera->WorldToScreen(centre).XY(), high = low;
  for (Vec3 side : {camera->Owner()->Up(), camera->Owner()->Right()}) {
    // The point is set far outside the body, so that Closest() gives a spot at the body's edge on
    // that side. The four spots stretch the box, which begins at the centre.
    for (float way : {-1000.f, 1000.f}) {
      Vec2 edge = camera->WorldToScreen(collider.Closest(centre + side * way)).XY();
      low = {std::min(low.x, edge.x), std::min(low.y, edge.y)};
      high = {std::max(high.x, edge.x), std::max(high.y, edge.y)};
    }
  }
  return {low.x, low.y, high.x - low.x, high.y - low.y};
}

// What the object, or what is below it, covers on the screen, in pixels.
Rect AreaOf(const Ref<GameObject>& object) {
  Ref<Collider> body = object->First<Collider>(true);
  Ref<UICamera> camera = UICamera::Main();
  if (body && IsInView(body->GetCentre())) return AreaOf(*body).Common(ScreenArea());
  if (!camera) return {};
  Ref<BoxCollider2D> collider = object->Get<BoxCollider2D>();
  Bounds bounds = collider ? collider->GetBounds() : Widget::BoundsOf(object);
  Vec2 low = camera->ToScreen(bounds.min), high = camera->ToScreen(bounds.max);
  return Rect{low.x, low.y, high.x - low.x, high.y - low.y}.Common(ScreenArea());
}

// What lies behind a whole screen, and takes the touches that nothing else wants.
bool IsBackground(const Ref<GameObject>& object) {
  Rect area = AreaOf(object), screen = ScreenArea();
  return area.width > screen.width * 0.99f && area.height > screen.height * 0.99f;
}

// A touch there is one of the object. Where it takes none itself, what it lies on does.
bool Reaches(Vec2 pixels, const Ref<GameObject>& object) {
  Ref<GameObject> touched = ScreenArea().Contains(pixels) ? UICamera::TouchedAt(pixels) : nullptr;
  if (!touched) return false;
  bool takesTouches = object->First<BoxCollider2D>() || object->First<Collider>();
  return touched->IsBelow(object) || (!takesTouches && object->IsBelow(touched) && !IsBackground(touched));
}

// On the first link of a text, which answers nowhere else.
std::optional<Vec2> LinkOn(const Ref<GameObject>& object) {
  constexpr float step = 8;
  Ref<Label> label = object->Get<Label>();
  Ref<UICamera> camera = UICamera::Main();
  if (!label || !camera || !label->GetText().Contains("[url=")) return {};
  Bounds area = Widget::BoundsOf(object);
  // Rows run from the top down and each from the left, so the first hit is on the link that is
  // read first. The point given back is one step to the right of the hit: found at x = 16, it is
  // 24.
  for (float y = area.max.y - step; y > area.min.y; y -= step) {
    for (float x = area.min.x + step; x < area.max.x; x += step) {
      if (!label->GetLinkAt({x, y, 0}).IsEmpty()) return camera->ToScreen({x + step, y, 0});
    }
  }
  return {};
}

// A line for each object that says or takes something; what only holds a single such one shares its line.
void Describe(const Ref<GameObject>& object, const Text& indent, std::string& lines) {
  if (!object->IsActive()) return;
  bool isShown = Sight::IsShown(object), takes = object->Get<BoxCollider2D>() || object->Get<Collider>();
  Text text = isShown ? Sight::TextOf(*object) : Text();
  std::string below;
  // The children go first, since whether this object gets a line, and in which form, depends on
  // what they wrote.
  for (const Ref<GameObject>& child : object->Children()) Describe(child, indent + "  ", below);
  if (below.empty() && text.IsEmpty() && !(isShown && takes)) return;
  lines += Str(indent, object->Name());
  // One line break means a single line below, which is joined on without its indent: a silent A
  // over B becomes "A/B". Chains of holders shrink to one path this way.
  if (text.IsEmpty() && std::count(below.begin(), below.end(), '\n') == 1) {
    lines += Str("/", Trimmed(below), "\n");
  } else {
    lines += Str(text.IsEmpty() ? Text() : Str(" \"", text, "\""), "\n", below);
  }
}

}  // namespace

namespace Sight {

bool IsDot(const Widget& widget) {
  auto* sprite = dynamic_cast<const Sprite*>(&widget);
  return sprite && LookName(sprite->GetSpriteName()).Has("redtip redpoint reddot calmtip");
}

bool IsLike(std::string_view text, std::string_view pattern) {
  std::size_t star = pattern.find('*');
  if (star == std::string_view::npos) return text == pattern;
  if (!text.starts_with(pattern.substr(0, star))) return false;
  // The star is tried with each length, the empty one first and the whole rest last. "a*c" on
  // "abc" fails with "bc" left for "c", then fits with "c" left.
  for (std::size_t from = star; from <= text.size(); ++from) {
    if (IsLike(text.substr(from), pattern.substr(star + 1))) return true;
  }
  return false;
}

Text TextOf(const GameObject& object) {
  if (Ref<Label> label = object.Get<Label>()) {
    Text text = label->GetText();
    return TextLayout::Plain(label->HasMarkup() ? text : TextLayout::Literal(text));
  }
  Ref<TextMesh> sign = object.Get<TextMesh>();
  return sign ? sign->text : nullptr;
}

std::vector<Ref<GameObject>> Find(std::string_view name) {
  std::vector<Ref<GameObject>> found;
  std::size_t place = 0, mark = name.rfind('#');
  // A mark at the very start belongs to the name, as does one with zero or no number behind it.
  // "A#3" gives the name "A" and place 3; "A#x" stays whole with place 0, which means all that are
  // found.
  if (mark != std::string_view::npos && mark > 0) {
    place = static_cast<std::size_t>(ParseInt32(name.substr(mark + 1)).value_or(0));
    if (place > 0) name = name.substr(0, mark);
  }
  for (const Ref<GameObject>& root : World::Roots()) {
    root->Walk(true, [&](GameObject& object) {
      if (IsNamed(object, name) && IsShown(&object)) found.push_back(&object);
      return false;
    });
  }
  // Stable, so that objects of equal height keep the order in which the walk met them.
  std::stable_sort(found.begin(), found.end(), [](auto& a, auto& b) { return HeightOf(a) > HeightOf(b); });
  if (place == 0) return found;
  return place > found.size() ? std::vector<Ref<GameObject>>() : std::vector{found[place - 1]};
}

bool IsShown(const Ref<GameObject>& object) {
  if (!object || !object->IsActiveInHierarchy() || !IsClear(object)) return false;
  auto isSeen = [](const auto& parts, const auto& isVisible) { return parts.FindIndex(isVisible) >= 0; };
  List<Ref<Widget>> widgets = object->All<Widget>(true);
  List<Ref<Collider>> bodies = object->All<Collider>(true);
  // With no widget or body in its tree there is nothing that could be out of sight, so being
  // active and not faded is enough.
  if (widgets.Count() + bodies.Count() == 0) return true;
  return isSeen(widgets, [](auto& widget) { return widget->IsVisible(); }) ||
         isSeen(bodies, [](auto& body) { return IsInView(body->GetCentre()); });
}

Text ReadText(const Ref<GameObject>& object) {
  Text text;
  object->Walk(true, [&](GameObject& part) { return !(text = Sight::TextOf(part)).IsNone(); });
  return text;
}

std::optional<Vec2> PointOn(const Ref<GameObject>& object) {
  if (auto link = LinkOn(object); link && Reaches(*link, object)) return link;
  Rect area = AreaOf(object);
  // The middle comes first and the edges last, in 25 tries at most. For an area 100 wide that
  // begins at 200, x goes 250, 225, 275, 205, 295 before the next y is taken.
  for (float y : {0.5f, 0.25f, 0.75f, 0.05f, 0.95f}) {
    for (float x : {0.5f, 0.25f, 0.75f, 0.05f, 0.95f}) {
      Vec2 point = {area.x + area.width * x, area.y + area.height * y};
      if (Reaches(point, object)) return point;
    }
  }
  return {};
}

Ref<GameObject> TouchedOn(const Ref<GameObject>& object) {
  return UICamera::TouchedAt(AreaOf(object).Centre());
}

Text Describe() {
  std::string lines;
  // The leading :: is needed, since inside Sight the bare name would find only this function and
  // not the helper above.
  for (const Ref<GameObject>& root : World::Roots()) ::Describe(root, "  ", lines);
  return lines;
}

}  // namespace Sight

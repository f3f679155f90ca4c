/*
 * Keeps a widget's size, depth, pivot and colours, and works out its rectangle and the box round a
 * whole tree. SetSize, SetWidth, SetHeight and SetPivot all end in Resize, which derived classes
 * may override. Depth, colour and tint raise the tree mark, a size the looks mark; without a mark
 * from a panel nothing is raised.
 */
#include "engine/ui/Widget.h"

#include "engine/ui/Anchor.h"
#include "engine/ui/Panel.h"

FIELDS_OF(Widget)
    .Field("width", &Widget::m_width)
    .Field("height", &Widget::m_height)
    .Field("size", &Widget::SetBothSizes)
    .Field("depth", &Widget::m_depth)
    .Field("pivot", &Widget::m_pivot)
    .Field("color", &Widget::m_color);

Vec2 PivotOffset(Pivot pivot) {
  // The pivots run row by row from the top left: Right is 5, so x = 2 * 0.5 = 1 and y = 1 - 1 *
  // 0.5 = 0.5.
  int place = ToInt(pivot);
  return {(place % 3) * 0.5f, 1 - (place / 3) * 0.5f};
}

Vec2 Widget::GetSize() const {
  // The content is asked only when a side is left to it.
  if (m_width >= 0 && m_height >= 0) return {m_width, m_height};
  Vec2 natural = GetNaturalSize();
  return {m_width < 0 ? natural.x : m_width, m_height < 0 ? natural.y : m_height};
}

void Widget::Resize(float width, float height) {
  m_width = width;
  m_height = height;
  MarkChanged();
}

void Widget::SetSize(int width, int height) {
  Resize(static_cast<float>(std::max(width, 0)), static_cast<float>(std::max(height, 0)));
}

void Widget::SetWidth(int width) {
  // The other side is passed on as stored, so that a height below 0 goes on following the content.
  Resize(static_cast<float>(std::max(width, 0)), m_height);
}

void Widget::SetHeight(int height) {
  Resize(m_width, static_cast<float>(std::max(height, 0)));
}

void Widget::MakeNaturalSize() {
  Vec2 natural = GetNaturalSize();
  // This writes the size down, without fractions, so the widget no longer follows its content
  // afterwards.
  SetSize(static_cast<int>(natural.x), static_cast<int>(natural.y));
}

void Widget::SetDepth(int depth) {
  if (m_depth == depth) return;
  m_depth = depth;
  Mark(&ChangeMark::tree);
}

void Widget::SetColor(Color color) {
  color.a = Clamp01(color.a);
  if (m_color == color) return;
  m_color = color;
  Mark(&ChangeMark::tree);
}

void Widget::SetAlpha(float alpha) {
  SetColor({m_color.r, m_color.g, m_color.b, alpha});
}

void Widget::SetTint(Color tint) {
  if (m_tint == tint) return;
  m_tint = tint;
  Mark(&ChangeMark::tree);
}

void Widget::SetPivot(Pivot pivot) {
  if (m_pivot == pivot) return;
  m_pivot = pivot;
  Resize(m_width, m_height);
}

void Widget::UpdateAnchors() {
  if (Ref<Anchor> anchor = Owner()->Get<Anchor>()) anchor->Update();
}

Rect Widget::GetLocalRect() const {
  Vec2 size = GetSize(), offset = PivotOffset(m_pivot);
  // At 100 x 40 with the pivot TopLeft the offset is (0, 1), which gives the rectangle from (0,
  // -40) to (100, 0).
  return {-size.x * offset.x, -size.y * offset.y, size.x, size.y};
}

std::array<Vec3, 4> CornersInWorld(const GameObject& object, const Rect& rect) {
  return {object.ToWorld({rect.x, rect.y, 0}), object.ToWorld({rect.x, rect.Top(), 0}),
          object.ToWorld({rect.Right(), rect.Top(), 0}), object.ToWorld({rect.Right(), rect.y, 0})};
}

std::array<Vec3, 4> Widget::GetWorldCorners() const {
  return CornersInWorld(*Owner(), GetLocalRect());
}

Ref<Panel> Widget::GetPanel() const {
  Ref<Panel> panel = Panel::Above(Owner());
  return IsRunning() ? panel : nullptr;
}

bool Widget::IsVisible() const {
  Ref<Panel> panel = GetPanel();
  return panel && m_color.a > 0 && panel->Shows(GetWorldCorners());
}

namespace {

class BoxRound {
 public:
  explicit BoxRound(const Ref<GameObject>& relativeTo) : m_relativeTo(relativeTo) {}

  // The root's own panel is passed over, so that its content is measured and not its clip region.
  // Below the root a clipping panel ends the descent.
  void Add(const GameObject& object, bool isRoot = true) {
    Ref<Panel> panel = isRoot ? nullptr : object.Get<Panel>();
    if (panel && panel->IsClipping()) return Add(panel->GetWorldCorners());
    for (const Ref<Component>& component : object.Components()) {
      Ref<Widget> widget = Cast<Widget>(component);
      if (widget && widget->IsEnabled()) Add(widget->GetWorldCorners());
    }
    for (int i = 0; i < object.ChildCount(); ++i) {
      Ref<GameObject> child = object.Child(i);
      if (child->IsActive()) Add(*child, false);
    }
  }
  Bounds Get() const { return m_box; }

 private:
  void Add(const std::array<Vec3, 4>& corners) {
    for (Vec3 corner : corners) {
      if (m_relativeTo) corner = m_relativeTo->ToLocal(corner);
      // The first corner replaces the initial box, which would otherwise count as a point of the
      // result.
      if (std::exchange(m_empty, false)) m_box = {corner, corner};
      m_box.Include(corner);
    }
  }

  Ref<GameObject> m_relativeTo;
  Bounds m_box;
  bool m_empty = true;
};

}  // namespace

Bounds Widget::BoundsOf(const Ref<GameObject>& root, const Ref<GameObject>& relativeTo) {
  BoxRound box(relativeTo);
  if (root) box.Add(*root);
  return box.Get();
}

// Widget: a rectangle of the UI with a size, a look and a place in the drawing order. By itself it draws
// nothing; Label, Sprite and TextureWidget do.
//
//   Ref<Widget> frame = box->FindComponent<Widget>("Sprite_BoxBg");
//   frame->SetHeight(label->GetHeight() + 23);
//
// What its users can count on:
// - sizes are in UI units (the screen is 1280 x 720) and right as soon as they are written;
// - within a panel, higher depths lie on top; of equal depths the one later in the tree does;
// - a widget whose object is hidden, or which is disabled, is not drawn; its children are on their own;
// - alpha also fades everything below its object.
//
// All of the UI reads and writes alike: GetText and SetText, IsVisible; lists of callbacks are plain members,
// named for what happens: `button->clicks.Add({this, &BagSystemUI::OnClose})`.
#pragma once

#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

class DrawList;
class Panel;

// The point of a widget that lies on its object's position.
ENUM(Pivot, std::int32_t, TopLeft = 0, Top = 1, TopRight = 2, Left = 3, Center = 4, Right = 5, BottomLeft = 6,
     Bottom = 7, BottomRight = 8)
Vec2 PivotOffset(Pivot pivot);  // from the lower left corner, 0 to 1 on both axes

class Widget : public Component {
 public:
  int GetWidth() const { return static_cast<int>(GetExactSize().x); }
  int GetHeight() const { return static_cast<int>(GetExactSize().y); }
  void SetWidth(int width);
  void SetHeight(int height);
  void SetSize(int width, int height);
  // The size that the content has by itself: a picture's pixels, a text's extent.
  virtual void MakeNaturalSize() {}

  int GetDepth() const { return m_depth; }
  void SetDepth(int depth);
  Color GetColor() const { return m_color; }
  void SetColor(Color color);  // its alpha too
  float GetAlpha() const { return m_color.a; }
  void SetAlpha(float alpha);  // 0 to 1
  Pivot GetPivot() const { return m_pivot; }
  void SetPivot(Pivot pivot);  // the object stays, the rectangle moves

  // Drawn now, and at least partly inside its panel's clip region.
  bool IsVisible() const;
  // The panel that draws it: the nearest one above; none while it isn't running.
  Ref<Panel> GetPanel() const;
  // Built anew for the next picture; needed only after changes that went past its own operations.
  void MarkChanged();

  // Keeps the widget's pivot at a side of another one, from then on and at once: a value behind a label of
  // any length. UpdateAnchor does it now, for those who read positions in the same call.
  void SetAnchor(Ref<Widget> target, Pivot side, Vec2 offset);
  void UpdateAnchor();

  // Its rectangle in its object's own space, and in the world: lower left, upper left, upper right, lower
  // right.
  Rect GetLocalRect() const;
  std::array<Vec3, 4> GetWorldCorners() const;

  // The box round all active widgets on and below the root, in the space of another object (none: the
  // world); zero when there is none.
  static Bounds BoundsOf(const Ref<GameObject>& root, const Ref<GameObject>& relativeTo = nullptr);

 protected:
  virtual Vec2 GetExactSize() const { return m_size; }

 private:
  Vec2 m_size = {2, 2};
  int m_depth = 0;
  Color m_color;
  Pivot m_pivot = Pivot::Center;
};

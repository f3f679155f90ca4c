// Widget: a rectangle of the UI with a size, a look and a place in the drawing order. By itself it draws
// nothing; Label, Sprite and TextureWidget do.
//
//   Ref<Widget> frame = box->FindComponent<Widget>("Sprite_BoxBg");
//   frame->SetHeight(label->GetHeight() + 23);
//
// What its users can count on:
// - sizes are in UI units (the screen is 1280 x 720) and right as soon as they are written; one that nobody
//   wrote is that of the content;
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

// A rectangle of the object's own space: lower left, upper left, upper right, lower right.
std::array<Vec3, 4> CornersInWorld(const GameObject& object, const Rect& rect);

class Widget : public Component {
 public:
  int GetWidth() const { return static_cast<int>(GetSize().x); }
  int GetHeight() const { return static_cast<int>(GetSize().y); }
  void SetWidth(int width);
  void SetHeight(int height);
  void SetSize(int width, int height);
  void MakeNaturalSize();  // that of its content: a picture's pixels, a text's extent

  int GetDepth() const { return m_depth; }
  void SetDepth(int depth);
  Color GetColor() const { return m_color; }
  void SetColor(Color color);  // its alpha too
  float GetAlpha() const { return m_color.a; }
  void SetAlpha(float alpha);  // 0 to 1
  // Multiplied with the colours of the widget and of all widgets below it: for looks that pass, as that of a
  // pressed button. Above 1 their pictures are a little brighter.
  void SetTint(Color tint);
  Pivot GetPivot() const { return m_pivot; }
  void SetPivot(Pivot pivot);  // the object stays, the rectangle moves

  // Drawn now, and at least partly inside the clip regions around it.
  bool IsVisible() const;
  Ref<Panel> GetPanel() const;  // the one that draws it: the nearest running one above, or none
  // Built anew for the next picture; needed only after changes that went past the operations here.
  void MarkChanged() { Mark(&ChangeMark::looks); }
  // Moves it to where its Anchor wants it now, for those who read positions in the same call.
  void UpdateAnchors();

  // Its rectangle in its object's own space, and in the world.
  Rect GetLocalRect() const;
  std::array<Vec3, 4> GetWorldCorners() const;

  // The box round all widgets shown on and below the root, in the space of another object (none: the world);
  // zero when there is none. It doesn't matter whether the root itself is hidden; a clipping panel below it
  // counts as its clip region.
  static Bounds BoundsOf(const Ref<GameObject>& root, const Ref<GameObject>& relativeTo = nullptr);

  void OnEnabled() override { Owner()->MarkChanged(&ChangeMark::tree); }
  void OnDisabled() override { Owner()->MarkChanged(&ChangeMark::tree); }

 protected:
  virtual Vec2 GetSize() const;
  virtual Vec2 GetNaturalSize() const { return {2, 2}; }
  // Adds its look to the list, in its object's own space, in these colours.
  virtual void Draw(DrawList& /*list*/, Color /*color*/) const {}

  // The size as written; below 0: by the content. Also called for a new pivot.
  virtual void Resize(float width, float height);

  float m_width = -1, m_height = -1;

 private:
  friend class PanelPicture;
  FIELDS(Widget);

  void Mark(bool ChangeMark::*what) {
    if (m_mark) m_mark->Raise(what);
  }
  void SetBothSizes(Vec2 size) {
    m_width = size.x;
    m_height = size.y;
  }

  int m_depth = 0;
  Pivot m_pivot = Pivot::Center;
  Color m_color, m_tint;
  Ref<ChangeMark> m_mark;  // of the panel that shows it
};

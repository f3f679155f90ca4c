// Panel: draws the widgets below it, down to the next panel, and may clip them. Panels are drawn, and
// touched, in the order of their depths; of equal ones the later in the tree lies on top. A panel may also
// lie so much above the one around it, wherever that is. Windows lie in the order in which they opened.
//
// A clipping panel is a window of a fixed size. Its offset moves the window over the content; ScrollView
// moves the object by the opposite, so that the window stays where it is on the screen.
#pragma once

#include "engine/ui/Widget.h"

class PanelPicture;

class Panel : public Component {
 public:
  Panel();
  ~Panel() override;

  int GetDepth() const { return GetOrder().depth; }
  void SetDepth(int depth);
  void SetAbove(int steps);  // over the panel around it; 0: it has a depth of its own

  // Its place among all panels, the lowest first.
  struct Order {
    int layer = 0, turn = 0, depth = 0;
    friend auto operator<=>(const Order&, const Order&) = default;
  };
  Order GetOrder() const;
  Order GetOrderWithin(const Order& around) const;  // when that of the panel around it is known
  // For a window that opens: it lies, with all panels within, over those that are open, whatever their depths
  // are or become. What isn't a window (depths from 300 on) stays above.
  void BringToFront();

  float GetAlpha() const { return m_alpha; }  // fades everything below its object
  void SetAlpha(float alpha);

  // All in the object's own space.
  bool IsClipping() const { return m_clipSize.x > 0 && m_clipSize.y > 0; }
  Vec2 GetClipSize() const { return m_clipSize; }  // zero: clips nothing
  void SetClipSize(Vec2 size);
  void SetClipCentre(Vec2 centre);
  Vec2 GetClipOffset() const { return m_clipOffset; }
  void SetClipOffset(Vec2 offset);
  Rect GetClipRegion() const;  // where the window lies now; when nothing is clipped, as large as the screen
  // What the window's edges cut fades out there: at the sides (1, 0), or above and below (0, 1).
  Vec2 GetFadingWay() const { return m_fadingWay; }
  void SetFadingWay(Vec2 way);
  std::array<Vec3, 4> GetWorldCorners() const;

  // Whether a point, or any of a box round such points, lies inside its clip region and those around it.
  bool Shows(const std::array<Vec3, 4>& worldPoints) const;
  bool Shows(Vec3 worldPoint) const { return Shows({worldPoint, worldPoint, worldPoint, worldPoint}); }

  // The way that brings a box (in the panel's space) into the clip region, or over all of it when it is
  // larger.
  Vec2 GetCorrection(const Bounds& box) const;

  // Its place in the drawing order, from 3000 on; below 0 while it isn't drawn. For effects between panels.
  int GetRenderQueue() const;

  // The nearest running one on the object or above it, or none.
  static Ref<Panel> Above(const Ref<GameObject>& object);

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class PanelPicture;
  FIELDS(Panel);

  void MarkChanged();
  int OwnDepth() const { return m_depth; }
  int StepsAbove() const { return m_above; }

  int m_depth = 0;
  int m_above = 0;
  int m_turn = 0;  // of windows: counts up as they open
  float m_alpha = 1;
  Vec2 m_clipSize, m_clipCentre, m_clipOffset, m_fadingWay;
  std::unique_ptr<PanelPicture> m_picture;  // while it runs
};

// PanelPicture: what a panel shows, kept as a list that is built anew only when something in the panel
// changed; the tree below is walked again only when it, or a place or colour in it, did. All of them together
// are the picture of the UI.
#pragma once

#include "engine/draw/DrawList.h"
#include "engine/ui/Panel.h"

class PanelPicture {
 public:
  explicit PanelPicture(Panel& panel);
  ~PanelPicture();

  // What all running panels show, as a camera's object sees it. It is always the same list; what didn't
  // change in it isn't touched.
  static Ref<DrawList> DrawAll(const Ref<GameObject>& camera);

  // What of the scene is shown with the panel that the object lies in: over it, and below what lies over it.
  // None outside of all panels.
  static Ref<DrawList> SceneOver(const Ref<GameObject>& object);

  struct Shown {
    const Widget* widget;
    Placement placement;  // of its object's space, in the panel's
    Color color;
  };
  // What each panel shows now, the lowest first; good for this frame.
  struct Part {
    const Panel* panel;
    Placement placement;  // of the panel's space, as the camera's object sees it
    Rect clip;            // what anything outside of is cut off
    float alpha;
    const std::vector<Shown>& shown;  // in the order of drawing, what is cut off included
  };
  static std::vector<Part> ListParts(const Ref<GameObject>& camera);

  // What is drawn of the UI now, the lowest first. The widgets are good for this frame.
  struct Drawn {
    const Widget* widget;
    Placement placement;  // of its object's space, as the camera's object sees it
    Rect area, clip;      // what it covers there, and what anything outside of is cut off
    Color color;
  };
  static std::vector<Drawn> ListDrawn(const Ref<GameObject>& camera);

  int GetRenderQueue() const { return m_renderQueue; }

  // The panel's own depth, alpha or clip region; what lies below tells by itself.
  void MarkChanged();

 private:
  struct Inner {
    Ref<Panel> panel;
    float alpha;  // of what lies between the two
    friend bool operator==(const Inner&, const Inner&) = default;
  };
  static Ref<DrawList> Arrange(const Ref<GameObject>& camera);
  static void Compose(DrawList& whole, const GameObject& camera);

  bool IsMoved() const { return m_panel.Owner()->PlacementVersion() != m_placementVersion; }
  bool Refresh();  // true when its part in the picture of all changed
  void Walk();     // finds what there is to show
  void Draw();
  void Collect(GameObject& object, const Placement& around, Color tint);
  bool IsNear(const Shown& shown) const;
  // Lists itself and the panels within, in the order of the tree.
  void Gather(const PanelPicture* around, float alpha, const GameObject& camera,
              std::vector<PanelPicture*>& all);
  // Whether the window's lower or left edge cuts something that shall fade out there, and the other one.
  std::pair<bool, bool> FindCuts() const;
  void AddTo(DrawList& whole) const;
  void PushClips(DrawList& list) const;
  void PopClips(DrawList& list) const;

  Panel& m_panel;
  const GameObject* m_object = nullptr;  // the panel's, during a walk
  Ref<DrawList> m_list = New<DrawList>(), m_scene = New<DrawList>();
  // Changes on the panel's own object, whose place doesn't matter to the list, and below.
  Ref<ChangeMark> m_own = New<ChangeMark>(), m_below = New<ChangeMark>();
  bool m_panelChanged = true;
  bool m_isStale = true;  // the list
  std::uint32_t m_placementVersion = 0;
  std::vector<Inner> m_inner;
  std::vector<Shown> m_shown;  // in the order of drawing
  Rect m_near;                 // what lies outside was left out of the list
  std::pair<bool, bool> m_isCut;

  // Its part in the picture of all.
  const PanelPicture* m_around = nullptr;
  Placement m_placement;
  float m_alpha = 1;
  Panel::Order m_order;
  int m_renderQueue = -1;
};

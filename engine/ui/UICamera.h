// UICamera: shows the UI below its object's root on the screen, and sends what the pointer does to what lies
// under it: press, release, click, double click, hover and drag, to every component on the topmost object
// with an enabled collider (Component.h).
//
// A release goes to the object that took the press. A click needs both on one object, and no drag-scroll
// component may have taken the press for a drag. While a handler runs, its object may be destroyed.
#pragma once

#include "engine/scene/Component.h"

class DrawList;

class UICamera : public Component {
 public:
  // The object under the pointer, or none; right already in the frame of the press.
  static Ref<GameObject> HoveredWidget();
  static Ref<GameObject> WidgetAt(Vec2 pixels);
  static bool IsHighlighted(const Ref<GameObject>& object) { return HoveredWidget() == object; }
  static Vec3 LastTouchWorldPoint();
  // A press, or its end, made by code: every component on the object hears it.
  static void SendPress(const Ref<GameObject>& object, bool down);

  // The one that gets the events, or none.
  static Ref<UICamera> Main();
  static Ref<UICamera> OfLayer(int layer);
  bool TakesInput() const { return m_takesInput; }
  void SetTakesInput(bool takes) { m_takesInput = takes; }

  // Between the real screen's pixels and the plane of the UI; z is 0 there.
  Vec3 ToWorld(Vec2 pixels) const;
  Vec2 ToScreen(Vec3 worldPoint) const;

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  bool m_takesInput = true;
};

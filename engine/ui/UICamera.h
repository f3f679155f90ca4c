// UICamera: shows the UI on the screen, and sends what the pointer does there to what lies under it: press,
// release, click, double click, hover and drag, to every component on the topmost object with an enabled
// collider (Component.h). Screens are the trees right below its object.
//
// What receivers can count on:
// - a release goes to the object that took the press, wherever the pointer is by then;
// - a click needs both on one object, no long way between them, and no list that took the press for a drag;
// - once it can be no click any more, the object hears that the pointer has left it;
// - a touch that stops a list which was flung goes to that list alone;
// - a button that is disabled keeps presses and clicks from everything on its object;
// - a handler may destroy its own object, or the whole screen.
#pragma once

#include "engine/scene/Component.h"

class DrawList;

class UICamera : public Component {
 public:
  // The one that gets the events: the first that runs; none when the UI is switched off.
  static Ref<UICamera> Main();
  static Ref<GameObject> ScreenOf(const Ref<GameObject>& object);

  // What it shows; see DrawList.h. The same list as long as nothing changes.
  Ref<DrawList> Draw() const;

  // The object under the pointer, or none; right already in the frame of the press.
  static Ref<GameObject> HoveredWidget();
  static Ref<GameObject> WidgetAt(Vec2 pixels);
  // What a press there goes to: the widget, or else what lies behind the UI, which the stage knows.
  static Ref<GameObject> TouchedAt(Vec2 pixels);
  static void SetBehind(std::function<Ref<GameObject>(Vec2 pixels)> find);
  static Vec3 LastTouchWorldPoint();
  // What a touch at the object's place goes to: itself, or what lies over it.
  static Ref<GameObject> WidgetOver(const Ref<GameObject>& object);
  static bool IsOnTop(const Ref<GameObject>& object) { return WidgetOver(object) == object; }

  // For code in place of the player: every component on the object hears it.
  static void SendPress(const Ref<GameObject>& object, bool down);
  static void SendClick(const Ref<GameObject>& object);
  static void Touch(const Ref<GameObject>& object);  // both, unless it is disabled
  // Called while the pointer is down: its release will be no click.
  static void CancelClick();
  // Somebody pressed on an object, or on none: for what closes when one taps elsewhere.
  static Callback<Ref<GameObject>> presses;

  bool TakesInput() const { return m_takesInput; }
  void SetTakesInput(bool takes) { m_takesInput = takes; }

  // Between the real screen's pixels and the plane of the UI.
  Vec3 ToWorld(Vec2 pixels) const;
  Vec2 ToScreen(Vec3 worldPoint) const;

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  FIELDS(UICamera);

  bool m_takesInput = true;
};

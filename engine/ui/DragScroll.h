// DragScroll: drags and the wheel on its object's collider move a scroll view. Several on one object move
// several views. A press that became such a drag is no click.
#pragma once

#include "engine/scene/Component.h"

class ScrollView;

class DragScroll : public Component {
 public:
  // A finger is never quite still: up to so many UI units, in a way in which the list can move, a press stays
  // a click.
  static constexpr float kClickWay = 10;

  // Unless another one was set: the nearest above the object.
  Ref<ScrollView> GetScrollView() const;
  void SetScrollView(Ref<ScrollView> view);  // none: it moves nothing

  void OnPress(bool down) override;
  void OnDrag(Vec2 pixels) override;
  void OnDragEnd() override { Hold(false); }
  void OnDisabled() override { Hold(false); }
  void OnWheel(float notches);
  void OnWheelAcross(float notches);  // moves rows only
  // Takes hold of the list if it was flung and still runs.
  bool StopsList();

 private:
  FIELDS(DragScroll);

  void Hold(bool holds);
  Ref<ScrollView> GetMoving() const;

  Ref<ScrollView> m_scrollView;
  bool m_set = false;
  Ref<ScrollView> m_held;  // while the pointer is down
  Vec2 m_way;              // since then
};

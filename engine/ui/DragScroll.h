// DragScroll: drags and the wheel on its object's collider move a scroll view. Several on one object move
// several views. A press that became such a drag is no click.
#pragma once

#include "engine/scene/Component.h"

class ScrollView;

class DragScroll : public Component {
 public:
  // Unless it was set: the nearest one above, looked up when the object is first pressed.
  Ref<ScrollView> GetScrollView() const;
  void SetScrollView(Ref<ScrollView> view);

  void OnPress(bool down) override;
  void OnDrag(Vec2 pixels) override;
  void OnDisabled() override;

 private:
  Ref<ScrollView> m_scrollView;
  bool m_set = false;
};

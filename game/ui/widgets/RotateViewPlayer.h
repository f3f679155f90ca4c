// Turning a figure with the finger: RotateTexture stands on the widget that shows it and tells how far was
// dragged; RotateViewPlayer stands on a collider in the scene and turns the figure itself.
#pragma once

#include "engine/scene/Component.h"

class RotateTexture : public Component {
 public:
  Listeners<float> OnDragAction;  // pixels to the right

  void OnDrag(Vec2 pixels) override { OnDragAction(pixels.x); }
  bool TakesDrags() const override { return true; }

 protected:
  void DropReferences() override { OnDragAction.Clear(); }
};

class RotateViewPlayer : public Component {
 public:
  Ref<GameObject> player;  // who turns
  float speed = 6;
  bool onDrag = false;

  float RiSpeed() const { return onDrag ? speed : 0; }

  void OnDrag(Vec2 pixels) override;
  bool TakesDrags() const override { return true; }
  void OnLateFrame() override;

 private:
  float m_x = 0;
};

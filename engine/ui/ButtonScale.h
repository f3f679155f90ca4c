// ButtonScale: shrinks or grows an object while the pointer is over the button or presses it.
#pragma once

#include "engine/scene/Component.h"

class ButtonScale : public Component {
 public:
  Ref<GameObject> GetTarget() const { return m_target; }  // none: its own object
  void SetTarget(Ref<GameObject> target) { m_target = target; }
  Vec3 GetHoverScale() const { return m_hover; }
  void SetHoverScale(Vec3 scale) { m_hover = scale; }
  Vec3 GetPressedScale() const { return m_pressed; }
  void SetPressedScale(Vec3 scale) { m_pressed = scale; }

  void OnPress(bool down) override;
  void OnHover(bool over) override;
  void OnDisabled() override;

 private:
  Ref<GameObject> m_target;
  Vec3 m_hover = {1, 1, 1};
  Vec3 m_pressed = {0.9f, 0.9f, 0.9f};
};

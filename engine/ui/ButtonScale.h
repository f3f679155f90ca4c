// ButtonScale: scales an object while the pointer is over the button or presses it.
#pragma once

#include "engine/scene/Component.h"

class ButtonScale : public Component {
 public:
  Ref<GameObject> GetTarget() const { return m_target ? m_target : Owner(); }
  void SetTarget(Ref<GameObject> target) { m_target = target; }
  void SetHoverScale(Vec3 scale) { m_hoverScale = scale; }
  void SetPressedScale(Vec3 scale) { m_pressedScale = scale; }

  void OnPress(bool down) override { Show(down ? m_pressedScale : Vec3{1, 1, 1}); }
  void OnHover(bool over) override { Show(over ? m_hoverScale : Vec3{1, 1, 1}); }
  void OnDisabled() override { Show({1, 1, 1}); }

 private:
  FIELDS(ButtonScale);

  void Show(Vec3 scale);

  Ref<GameObject> m_target;
  Vec3 m_hoverScale = {1, 1, 1}, m_pressedScale = {0.9f, 0.9f, 0.9f};
  Vec3 m_shown = {1, 1, 1}, m_ownScale;  // the target's without it
};

// ButtonColor: tints an object's widgets while the pointer is over the button or presses it.
#pragma once

#include "engine/ui/Button.h"

class ButtonColor : public Component {
 public:
  Ref<GameObject> GetTarget() const { return m_target; }  // none: its own object
  void SetTarget(Ref<GameObject> target);
  Color GetColor(ButtonState state) const { return m_colors[static_cast<int>(state)]; }
  void SetColor(ButtonState state, Color color);

  void OnPress(bool down) override;
  void OnHover(bool over) override;
  void OnDisabled() override;

 private:
  Ref<GameObject> m_target;
  std::array<Color, 4> m_colors;
};

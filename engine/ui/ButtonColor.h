// ButtonColor: tints an object, and all widgets below it, while the pointer is over the button or presses it.
#pragma once

#include "engine/ui/Button.h"

class ButtonColor : public Component {
 public:
  Ref<GameObject> GetTarget() const { return m_target ? m_target : Owner(); }
  void SetTarget(Ref<GameObject> target) { m_target = target; }
  Color GetColor(ButtonState state) const { return m_colors[ToInt(state)]; }
  void SetColor(ButtonState state, Color color) { m_colors[ToInt(state)] = color; }

  void OnPress(bool down) override { Show(down ? ButtonState::Pressed : ButtonState::Normal); }
  void OnHover(bool over) override { Show(over ? ButtonState::Hover : ButtonState::Normal); }
  void OnDisabled() override { Show(ButtonState::Normal); }

 private:
  FIELDS(ButtonColor);

  void Show(ButtonState state);

  Ref<GameObject> m_target;
  std::array<Color, 4> m_colors;
};

// Button: reacts to clicks on its object's collider and shows four looks on the object's sprite. It puts its
// normal sprite back by itself, so whoever changes the sprite for good tells the button.
//
// A disabled button shows its disabled look, and nothing on its object hears of presses and clicks.
#pragma once

#include "engine/ui/Widget.h"

enum class ButtonState { Normal, Hover, Pressed, Disabled };

class Button : public Component {
 public:
  Callback<> clicks;

  // The look alone: presses and clicks still arrive. At once, or within a moment.
  void SetState(ButtonState state, bool immediate);
  ButtonState GetState() const { return m_state; }

  // An empty one leaves the normal sprite.
  Text GetSpriteName(ButtonState state) const { return m_sprites[static_cast<int>(state)]; }
  void SetSpriteName(ButtonState state, const Text& name);

  void OnEnabled() override;
  void OnDisabled() override;
  void OnPress(bool down) override;
  void OnClick() override;
  void OnHover(bool over) override;

 protected:
  void DropReferences() override { clicks.Clear(); }

 private:
  std::array<Text, 4> m_sprites;
  ButtonState m_state = ButtonState::Normal;
};

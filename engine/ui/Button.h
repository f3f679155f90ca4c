// Button: reacts to clicks on its object's collider, and shows what the pointer does to it on the object's
// sprite, else on the first one below. It puts its normal sprite back by itself, so whoever changes the
// sprite for good tells the button as well.
//
// A disabled button shows its disabled look, and nothing on its object hears of presses and clicks.
#pragma once

#include "engine/ui/Sprite.h"

enum class ButtonState { Normal, Hover, Pressed, Disabled };

class Button : public Component {
 public:
  Listeners<> clicks;

  void SetEnabled(bool enabled);
  // The look alone: presses and clicks still arrive.
  void SetState(ButtonState state, bool immediate = true);
  ButtonState GetState() const { return m_state; }

  // Sprites by state; where one is "", the normal one is shown a little brighter, darker or paler.
  Text GetSpriteName(ButtonState state) const { return const_cast<Button*>(this)->Name(state); }
  void SetSpriteName(ButtonState state, const Text& name);

  void OnFieldsSet() override;
  void OnDisabled() override;
  void OnPress(bool down) override;
  void OnClick() override;
  void OnHover(bool over) override;

 protected:
  void DropReferences() override { clicks.Clear(); }

 private:
  FIELDS(Button);

  Text& Name(ButtonState state);
  Ref<Sprite> GetSprite() const;

  Text m_normalSprite, m_hoverSprite, m_pressedSprite, m_disabledSprite;
  ButtonState m_state = ButtonState::Normal;
};

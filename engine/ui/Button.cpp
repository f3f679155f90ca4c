/*
 * Keeps one state and shows it on a sprite, by a name of its own or by tinting the normal one.
 * Pointer events and enabling lead to SetState, which changes only the look; whether a click
 * reaches the listeners depends on IsEnabled instead.
 */
#include "engine/ui/Button.h"

#include "engine/input/Input.h"
#include "engine/ui/UICamera.h"

FIELDS_OF(Button)
    .Field("normalSprite", &Button::m_normalSprite)
    .Field("hoverSprite", &Button::m_hoverSprite)
    .Field("pressedSprite", &Button::m_pressedSprite)
    .Field("disabledSprite", &Button::m_disabledSprite);

Text& Button::Name(ButtonState state) {
  // In the order of ButtonState, as are the looks in SetState.
  Text* names[] = {&m_normalSprite, &m_hoverSprite, &m_pressedSprite, &m_disabledSprite};
  return *names[ToInt(state)];
}

Ref<Sprite> Button::GetSprite() const {
  return Owner()->First<Sprite>();
}

void Button::SetSpriteName(ButtonState state, const Text& name) {
  Name(state) = name;
  // The normal name is also on show while the present state has none: on a hovered button without
  // a hover sprite, a new normal name appears at once.
  bool isShown = m_state == state || (state == ButtonState::Normal && Name(m_state).IsEmpty());
  if (!isShown) return;
  if (Ref<Sprite> sprite = GetSprite()) sprite->SetSpriteName(name);
}

void Button::SetState(ButtonState state, bool /*immediate*/) {
  m_state = state;
  Ref<Sprite> sprite = GetSprite();
  if (!sprite) return;
  bool own = !Name(state).IsEmpty();
  Text name = own ? Name(state) : m_normalSprite;
  // A button that knows of no sprites leaves them to others.
  if (!name.IsEmpty()) sprite->SetSpriteName(name);
  constexpr Color looks[] = {
      {}, {1.1f, 1.1f, 1.1f, 1}, {0.78f, 0.78f, 0.78f, 1}, {0.62f, 0.62f, 0.62f, 0.75f}};
  // A sprite made for the state is shown untinted, or it would be darkened or paled twice.
  sprite->SetTint(own ? Color() : looks[ToInt(state)]);
}

void Button::SetEnabled(bool enabled) {
  Component::SetEnabled(enabled);
  SetState(enabled ? ButtonState::Normal : ButtonState::Disabled);
}

void Button::OnFieldsSet() {
  // Fields can leave the button disabled without its SetEnabled, so the look is caught up here.
  if (!IsEnabled()) SetState(ButtonState::Disabled);
}

void Button::OnDisabled() {
  // Keeps a button from coming back still hovered or pressed; the disabled look stays.
  if (m_state == ButtonState::Hover || m_state == ButtonState::Pressed) SetState(ButtonState::Normal);
}

void Button::OnPress(bool down) {
  if (m_state == ButtonState::Disabled) return;
  // After a release it is hovered only if the pointer is still over this very object, and normal
  // if it was dragged away.
  bool over = Input::PointerHovers() && UICamera::HoveredWidget() == Owner();
  SetState(down ? ButtonState::Pressed : over ? ButtonState::Hover : ButtonState::Normal);
}

void Button::OnHover(bool over) {
  if (m_state != ButtonState::Disabled) SetState(over ? ButtonState::Hover : ButtonState::Normal);
}

void Button::OnClick() {
  // Asks IsEnabled, not the state, so a button that merely looks disabled still clicks.
  if (IsEnabled()) clicks();
}

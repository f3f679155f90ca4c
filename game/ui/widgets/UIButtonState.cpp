/*
 * Keeps the two optional pictures opposite: whenever SetState shows one, it hides the other.
 */
#include "game/ui/widgets/UIButtonState.h"

COMPONENT(UIButtonState)
    .Field("m_normalSprite", &UIButtonState::m_normalSprite)
    .Field("m_pressSprite", &UIButtonState::m_pressSprite);

void UIButtonState::SetState(bool isNormal) {
  if (m_normalSprite) m_normalSprite->SetActive(isNormal);
  if (m_pressSprite) m_pressSprite->SetActive(!isNormal);
}

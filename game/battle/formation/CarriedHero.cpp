#include "game/battle/formation/CarriedHero.h"

#include "engine/ui/UICamera.h"

void CarriedHero::OnDragEnd() {
  Ref<GameObject> under = UICamera::HoveredWidget();
  Ref<CarriedHero> place = under && under != Owner() ? under->Get<CarriedHero>() : nullptr;
  if (m_state == State::Stays || !place || !place->m_isPlace) return;
  auto put = place->m_touch;
  bool isPickedUp = m_state == State::Waits;
  if (isPickedUp) m_touch(Owner());
  put(under);
  if (isPickedUp && m_state == State::IsChosen) m_touch(Owner());  // the place didn't take him: he is let go
}

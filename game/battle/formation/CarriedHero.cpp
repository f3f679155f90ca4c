#include "game/battle/formation/CarriedHero.h"

#include "engine/ui/ScrollView.h"
#include "engine/ui/UICamera.h"

// Within their list, heads only move it.
bool CarriedHero::IsPulledOut() const {
  if (UICamera::HoveredWidget() == Owner()) return false;
  Ref<ScrollView> list = Owner()->InParents<ScrollView>();
  if (!list) return true;
  Vec3 pointer = list->Owner()->ToLocal(UICamera::LastTouchWorldPoint());
  return !list->GetPanel()->GetClipRegion().Contains(pointer.XY());
}

// Already on the way it shows who is carried, and which places take him.
void CarriedHero::OnDrag(Vec2) {
  if (m_state != State::Waits || !IsPulledOut()) return;
  m_isPickedUp = true;
  m_touch(Owner());
}

void CarriedHero::OnDragEnd() {
  bool isPickedUp = std::exchange(m_isPickedUp, false);
  if (m_state != State::IsChosen) return;
  Ref<GameObject> under = UICamera::HoveredWidget();
  Ref<CarriedHero> place = under && under != Owner() ? under->Get<CarriedHero>() : nullptr;
  if (place && place->m_isPlace) std::exchange(place, nullptr)->m_touch(under);
  if (isPickedUp && m_state == State::IsChosen) m_touch(Owner());  // no place took him: he is let go
}

#include "game/battle/formation/CarriedHero.h"

#include "engine/input/Input.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/Label.h"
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
  if (m_state == State::Waits && IsPulledOut()) {
    m_isPickedUp = true;
    m_touch(Owner());
  }
  if (m_state == State::IsChosen) ShowUnderPointer();
}

void CarriedHero::ShowUnderPointer() {
  constexpr int above = 200;  // the screen and its lists
  if (!m_carried) {
    m_carried = GameObject::Create("CarriedHero", UICamera::Main()->Owner());
    m_carried->Add<Panel>()->SetDepth(above);
    auto copy = Instantiate(Owner(), m_carried);
    for (auto collider : copy->All<BoxCollider2D>(true)) {
      if (collider->Owner() != copy) collider->Owner()->SetActive(false);  // the cross that takes him off
      collider->Remove();
    }
    for (auto label : copy->All<Label>(true)) label->Owner()->SetActive(false);
    copy->SetLocalPosition({});
  }
  m_carried->SetPosition(UICamera::LastTouchWorldPoint());
}

void CarriedHero::LetGo() {
  if (auto carried = std::exchange(m_carried, nullptr)) carried->Destroy();
}

// Who only went to another window hasn't put him anywhere.
void CarriedHero::OnDragEnd() {
  LetGo();
  bool isPickedUp = std::exchange(m_isPickedUp, false);
  if (m_state != State::IsChosen) return;
  Ref<GameObject> under = Input::PrimaryUp() ? UICamera::HoveredWidget() : nullptr;
  Ref<CarriedHero> place = under && under != Owner() ? under->Get<CarriedHero>() : nullptr;
  if (place && place->m_isPlace) std::exchange(place, nullptr)->m_touch(under);
  if (isPickedUp && m_state == State::IsChosen) m_touch(Owner());  // no place took him: he is let go
}

#include "game/battle/formation/CarriedHero.h"

#include "engine/input/Input.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/DragScroll.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/UICamera.h"
#include "engine/ui/UIRoot.h"

// Up and down, heads only move their list, unless the pointer has left it for the places beside it.
bool CarriedHero::IsPulledAway() const {
  if (m_way.Length() <= DragScroll::kClickWay) return false;
  Ref<ScrollView> list = Owner()->InParents<ScrollView>();
  if (!list || !list->ShouldMove() || std::abs(m_way.x) > std::abs(m_way.y)) return true;
  Rect view = list->GetPanel()->GetClipRegion();
  float x = list->Owner()->ToLocal(UICamera::LastTouchWorldPoint()).x;
  return x < view.x || x > view.x + view.width;
}

// Already on the way it shows who is carried, and which places take him.
void CarriedHero::OnDrag(Vec2 pixels) {
  m_way = m_way + pixels * UIRoot::GetPixelSizeAdjustment();
  if (!m_carried && IsPulledAway()) PickUp();
  if (m_carried) m_carried->SetPosition(UICamera::LastTouchWorldPoint());
}

void CarriedHero::PickUp() {
  if (m_state == State::Waits) {
    m_isPickedUp = true;
    m_touch(Owner());
  }
  if (m_state != State::IsChosen) return;
  UICamera::CancelClick();
  LetListMove(false);
  constexpr int above = 200;  // the screen and its lists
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

void CarriedHero::LetListMove(bool moves) {
  if (auto scroll = Owner()->Get<DragScroll>()) scroll->SetEnabled(moves);
}

bool CarriedHero::LetGo() {
  m_way = {};
  auto carried = std::exchange(m_carried, nullptr);
  if (!carried) return false;
  carried->Destroy();
  LetListMove(true);
  return true;
}

// Who only went to another window hasn't put him anywhere.
void CarriedHero::OnDragEnd() {
  bool isPickedUp = std::exchange(m_isPickedUp, false);
  if (!LetGo() || m_state != State::IsChosen) return;
  Ref<GameObject> under = Input::PrimaryUp() ? UICamera::HoveredWidget() : nullptr;
  Ref<CarriedHero> place = under && under != Owner() ? under->Get<CarriedHero>() : nullptr;
  if (place && place->m_isPlace) std::exchange(place, nullptr)->m_touch(under);
  // No place took him: he is let go. Whoever only slipped on him has touched him, once.
  bool hasLeft = under != Owner();
  if (isPickedUp == hasLeft && m_state == State::IsChosen) m_touch(Owner());
}

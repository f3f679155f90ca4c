/*
 * One list holds the takers of all keys in the order of their enabling; Touched goes through it
 * backwards and passes over other keys and covered objects.
 */
#include "engine/ui/TakesKey.h"

#include "engine/scene/Clock.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/UICamera.h"

COMPONENT(TakesEnter);
COMPONENT(TakesEscape);

static std::vector<TakesKey*> s_takers;

void TakesKey::OnEnabled() {
  s_takers.push_back(this);
}

void TakesEnter::OnEnabled() {
  // The base enters it into s_takers; without this call Touched would not find it.
  TakesKey::OnEnabled();
  m_shownAt = Clock::UnscaledTime();
}

void TakesKey::OnDisabled() {
  std::erase(s_takers, this);
}

Ref<GameObject> TakesKey::Touched(Key key) {
  for (auto one = s_takers.rbegin(); one != s_takers.rend(); ++one) {
    if ((*one)->m_key != key) continue;
    Ref<GameObject> object = (*one)->Owner(), there = UICamera::WidgetOver(object);
    bool isText = there && !object->Get<BoxCollider2D>();
    if (there == object || (isText && UICamera::ScreenOf(there) == UICamera::ScreenOf(object))) return there;
  }
  return nullptr;
}

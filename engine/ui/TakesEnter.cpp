/*
 * Keeps the enabled components in the order of their enabling and searches them from the last one
 * back for an object that can be touched now.
 */
#include "engine/ui/TakesEnter.h"

#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/UICamera.h"

COMPONENT(TakesEnter);

static std::vector<TakesEnter*> s_running;

void TakesEnter::OnEnabled() {
  s_running.push_back(this);
}

void TakesEnter::OnDisabled() {
  std::erase(s_running, this);
}

Ref<GameObject> TakesEnter::Touched() {
  for (auto one = s_running.rbegin(); one != s_running.rend(); ++one) {
    Ref<GameObject> object = (*one)->Owner(), there = UICamera::WidgetOver(object);
    // Without a collider the object itself can't be hit, so a widget of the same screen will do.
    bool isText = there && !object->Get<BoxCollider2D>();
    if (there == object || (isText && UICamera::ScreenOf(there) == UICamera::ScreenOf(object))) return there;
  }
  return nullptr;
}

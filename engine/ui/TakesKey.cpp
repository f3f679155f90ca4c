#include "engine/ui/TakesKey.h"

#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/UICamera.h"

COMPONENT(TakesEnter);
COMPONENT(TakesEscape);

static std::vector<TakesKey*> s_running;

void TakesKey::OnEnabled() {
  s_running.push_back(this);
}

void TakesKey::OnDisabled() {
  std::erase(s_running, this);
}

Ref<GameObject> TakesKey::Touched(Key key) {
  for (auto one = s_running.rbegin(); one != s_running.rend(); ++one) {
    if ((*one)->m_key != key) continue;
    Ref<GameObject> object = (*one)->Owner(), there = UICamera::WidgetOver(object);
    bool isText = there && !object->Get<BoxCollider2D>();
    if (there == object || (isText && UICamera::ScreenOf(there) == UICamera::ScreenOf(object))) return there;
  }
  return nullptr;
}

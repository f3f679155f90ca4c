/*
 * Keeps the enabled bars in the order they came, so the previous one counts again when the last
 * goes; the list changes before CommonSys is told.
 */
#include "game/ui/widgets/TopBar.h"

#include "game/ui/CommonSys.h"

COMPONENT(TopBar).Field("shown", &TopBar::shown).Field("stamina", &TopBar::stamina);

namespace {

List<Ref<TopBar>> open = List<Ref<TopBar>>::New();

void Tell() {
  if (auto bar = CommonSys::GetInstance()) bar->ShowBar();
}

}  // namespace

void TopBar::OnEnabled() {
  open.Add(this);
  Tell();
}

void TopBar::OnDisabled() {
  open.RemoveAll([this](auto& other) { return other.Raw() == this; });
  Tell();
}

Ref<TopBar> TopBar::Last() {
  return open.Count() ? open.Last() : nullptr;
}

/*
 * Keeps the enabled backgrounds in a list and shades them by their place in it: opening one fades
 * the one before, closing one darkens the last that is left.
 */
#include "game/ui/BlackBg.h"

#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"

COMPONENT(BlackBgScript);

namespace {

constexpr float dark = 200 / 255.f, faded = 1 / 255.f;

// Those of the open dialogs, in the order in which they opened.
List<Ref<BlackBgScript>> backgrounds = List<Ref<BlackBgScript>>::New();

void Shade(const Ref<BlackBgScript>& background, float alpha) {
  if (auto sprite = background ? background->Owner()->Get<Sprite>() : nullptr) sprite->SetAlpha(alpha);
}

}  // namespace

void BlackBgScript::OnEnabled() {
  if (Ref<Panel> window = Panel::Above(Owner())) window->BringToFront();
  // Fading the last one is enough, as those before it faded when it opened. It must happen before
  // this one is added.
  if (backgrounds.Count()) Shade(backgrounds.Last(), faded);
  backgrounds.Add(this);
  Shade(this, dark);
}

void BlackBgScript::OnDisabled() {
  backgrounds.RemoveAll([this](auto& background) { return background.Raw() == this; });
  if (backgrounds.Count()) Shade(backgrounds.Last(), dark);
}

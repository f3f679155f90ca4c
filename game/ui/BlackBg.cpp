#include "game/ui/BlackBg.h"

#include "engine/ui/Sprite.h"

COMPONENT(BlackBgScript);

namespace {

constexpr float dark = 200 / 255.f, faded = 1 / 255.f;

List<Ref<BlackBgScript>> backgrounds = List<Ref<BlackBgScript>>::New();

void Shade(const Ref<BlackBgScript>& background, float alpha) {
  if (auto sprite = background ? background->Owner()->Get<Sprite>() : nullptr) sprite->SetAlpha(alpha);
}

}  // namespace

void BlackBgScript::OnCreated() {
  if (!backgrounds.Contains(this)) backgrounds.Add(this);
}

void BlackBgScript::OnEnabled() {
  for (auto background : backgrounds)
    Shade(background, background == Ref<BlackBgScript>(this) ? dark : faded);
}

void BlackBgScript::OnDisabled() {
  for (auto background : backgrounds) Shade(background, dark);
}

void BlackBgScript::OnDestroyed() {
  backgrounds.RemoveAll([this](auto& background) { return background.Raw() == this; });
}

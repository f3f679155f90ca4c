#include "game/ui/widgets/BlackBg.h"

#include "engine/ui/Panel.h"
#include "engine/ui/Sprite.h"

COMPONENT(BlackBgScript);

namespace {

// Those of the open dialogs, in the order in which they opened.
List<Ref<BlackBgScript>> backgrounds = List<Ref<BlackBgScript>>::New();

Panel::Order OrderOf(const Ref<BlackBgScript>& background) {
  Ref<Panel> window = Panel::Above(background->Owner());
  return window ? window->GetOrder() : Panel::Order();
}

// Only below the uppermost window is it dark. That isn't always the one that opened last: what a battle has brought
// comes below a question that was asked before.
void ShadeBelowUppermost() {
  Ref<BlackBgScript> uppermost;
  for (const auto& background : backgrounds) {
    if (!background) continue;  // its window is just being destroyed
    background->Shade(false);
    if (!uppermost || OrderOf(background) >= OrderOf(uppermost)) uppermost = background;
  }
  if (uppermost) uppermost->Shade(true);
}

}  // namespace

void BlackBgScript::Shade(bool isDark) {
  constexpr float faded = 1 / 255.f;
  auto sprite = Owner()->Get<Sprite>();
  if (!sprite) return;
  if (m_dark < 0) m_dark = sprite->GetAlpha();
  sprite->SetAlpha(isDark ? m_dark : faded);
}

void BlackBgScript::OnEnabled() {
  if (Ref<Panel> window = Panel::Above(Owner())) window->BringToFront();
  backgrounds.Add(this);
  ShadeBelowUppermost();
}

void BlackBgScript::OnDisabled() {
  backgrounds.RemoveAll([this](auto& background) { return background.Raw() == this; });
  ShadeBelowUppermost();
}

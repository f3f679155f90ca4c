/*
 * Writes the owned amount, rounded down, when it differs from the last one. The -1 at the start
 * lets the first amount through even during Suspense.
 */
#include "game/ui/widgets/PurseLabel.h"

#include "engine/ui/Label.h"
#include "game/ui/Price.h"
#include "game/ui/Suspense.h"

COMPONENT(PurseLabel).Field("of", &PurseLabel::of);

void PurseLabel::OnEnabled() {
  OnLateFrame();
}

void PurseLabel::OnLateFrame() {
  double owned = std::floor(Price(of, 0).owned);
  if (owned == m_shown || (owned > m_shown && m_shown >= 0 && Suspense::IsOn())) return;
  m_shown = owned;
  Owner()->Get<Label>()->SetText(Str(owned));
}

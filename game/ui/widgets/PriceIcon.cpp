/*
 * Before each layout every running PriceIcon compares its label's text with the one it saw last.
 * When that has changed, the icon is shown or hidden, and the label may slide into its place.
 */
#include "game/ui/widgets/PriceIcon.h"

#include "engine/draw/TextLayout.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

// Registers at program start; the comma gives the constant its value.
static const bool followsPrices = (World::On(Phase::Layout,
                                             [] {
                                               for (const Ref<PriceIcon>& icon : PriceIcon::AllRunning())
                                                 icon->Follow();
                                             }),
                                   true);

COMPONENT(PriceIcon).Field("label", &PriceIcon::label);

void PriceIcon::Follow() {
  if (!label || label->GetText() == m_told) return;
  m_told = label->GetText();
  bool isPrice = TextLayout::Plain(m_told).View().find_first_of("0123456789") != std::string_view::npos;
  auto icon = Owner()->Get<Sprite>();
  icon->SetEnabled(isPrice);
  // Places can be compared only under one parent, and x is the label's left end only with a left
  // pivot.
  if (label->GetPivot() != Pivot::Left || label->Owner()->Parent() != Owner()->Parent()) return;
  // Takes off the earlier shift first, or shifts would add up.
  Vec3 place = label->Owner()->LocalPosition() - Vec3{m_moved, 0, 0};
  float begins = Owner()->LocalPosition().x - static_cast<float>(icon->GetWidth()) / 2;
  // Only to the left: an icon at 40, 20 wide, begins at 30, so a label at 55 moves by -25.
  m_moved = isPrice ? 0 : std::min(begins - place.x, 0.f);
  label->Owner()->SetLocalPosition(place + Vec3{m_moved, 0, 0});
}

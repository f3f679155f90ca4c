#include "game/ui/widgets/PriceIcon.h"

#include "engine/draw/TextLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

COMPONENT(PriceIcon).Field("label", &PriceIcon::label);

void PriceIcon::OnFrame() {
  if (!label || label->GetText() == m_told) return;
  m_told = label->GetText();
  bool isPrice = TextLayout::Plain(m_told).View().find_first_of("0123456789") != std::string_view::npos;
  Owner()->Get<Sprite>()->SetEnabled(isPrice);
}

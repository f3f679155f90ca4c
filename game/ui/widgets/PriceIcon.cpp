#include "game/ui/widgets/PriceIcon.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

COMPONENT(PriceIcon).Field("label", &PriceIcon::label);

void PriceIcon::OnFrame() {
  bool isPrice = label && label->GetText().View().find_first_of("0123456789") != std::string_view::npos;
  Owner()->Get<Sprite>()->SetEnabled(isPrice);
}

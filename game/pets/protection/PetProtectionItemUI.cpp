#include "game/pets/protection/PetProtectionItemUI.h"

#include "game/heroes/details/HeroWidgets.h"
#include "game/pets/keeping/PetItemData.h"
#include "game/ui/pubmethod/Icons.h"

void PetProtectionItemUI::SetData(const Ref<PetItemData>& pet) {
  Enable(pet->IsProtecting());
  if (!pet->IsProtecting()) return;
  HeroWidgets::SetSprite(m_root, "Sprite_Quality", PubMethod::GetQualityBGName(pet->cardQuality, 1, false));
  HeroWidgets::SetSprite(m_root, "Sprite_Icon", pet->cardIcon,
                         PubMethod::GetAtlasByAtlasName(pet->cardAtlas));
  HeroWidgets::SetText(m_root, "Label_Name", pet->GetCardNameWithQuality());
}

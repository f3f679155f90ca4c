/*
 * Fills the panel with the card's quality, icon and name, or disables it and leaves the widgets
 * untouched when the pet protects no one; the pet itself must not be null.
 */
#include "game/pets/protection/PetProtectionItemUI.h"

#include "game/pets/keeping/PetItemData.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"

void PetProtectionItemUI::SetData(const Ref<PetItemData>& pet) {
  Enable(pet->IsProtecting());
  if (!pet->IsProtecting()) return;
  Widgets::SetSprite(m_root, "Sprite_Quality", PubMethod::GetQualityBGName(pet->cardQuality, 1, false));
  Widgets::SetSprite(m_root, "Sprite_Icon", pet->cardIcon, PubMethod::GetAtlasByAtlasName(pet->cardAtlas));
  Widgets::SetText(m_root, "Label_Name", pet->GetCardNameWithQuality());
}

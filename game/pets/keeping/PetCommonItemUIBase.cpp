/*
 * Draws the quality frame and the icon common to the pet cells, choosing both by the data's
 * quality, atlas and debris flag.
 */
#include "game/pets/keeping/PetCommonItemUIBase.h"

#include "engine/ui/Sprite.h"
#include "game/pets/keeping/PetCommonItemUIBaseData.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"

void PetCommonItemUIBase::SetData(Ref<PetCommonItemUIBaseData> data) {
  Enable(true);
  m_data = data;
  // Null is stored and the cell enabled, but its picture stays.
  if (!data) return;
  auto frame = m_root->FindComponent<Sprite>("Sprite_Quality");
  frame->SetSpriteName(PubMethod::GetQualityBGName(data->quality, data->qualityType, data->isCardDebris));
  Widgets::SetSprite(m_root, "Sprite_Icon", data->iconName,
                     PubMethod::GetAtlasByAtlasName(data->atlasName, data->isCardDebris, data->isGray));
}

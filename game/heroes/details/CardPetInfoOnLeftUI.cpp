/*
 * Shows one pet slot beside a hero: a touch on it goes to the owner as EPetSlot_1, and SetData
 * fills it and decides on the red tip.
 */
#include "game/heroes/details/CardPetInfoOnLeftUI.h"

#include "abi/HeroEnums.h"
#include "game/heroes/details/CardInfoEquipmentUI.h"
#include "game/heroes/details/ICardInfoSystem.h"
#include "game/heroes/equipment/CardEquipmentData.h"
#include "game/pets/keeping/PetDataHelper.h"
#include "game/ui/Widgets.h"

using namespace GameClient;

CardPetInfoOnLeftUI::CardPetInfoOnLeftUI(Ref<GameObject> parent, Back<ICardInfoSystem> callBack)
    : UIBase("CardInfoSys/PetInfoOnLeft", parent) {
  auto click = [callBack] { callBack->OnClickEquipmentPet(EPetSlot_1); };
  m_slot = New<CardInfoEquipmentUI>("Pet0", Vec3{516, -202, 0}, m_root->Find("PetSlots"),
                                    Callback<Ref<GameObject>>(this, click));
}

void CardPetInfoOnLeftUI::SetData(Map<EPetSlot, Ref<CardEquipmentData>> data, int cardId) {
  // Without a root the call does nothing. A null map is allowed and empties the slot, while the
  // red tip is still worked out from cardId.
  if (!m_root) return;
  m_slot->SetEquipmentData(data ? data.Find(EPetSlot_1) : nullptr);
  Widgets::Show(m_root, "Sprite_RedTips", PetDataHelper::CheckCardCanEquipPet(cardId, 0));
}

// The pet that protects a hero.
#pragma once

#include "abi/EnumNames.h"
#include "engine/base/Map.h"
#include "game/ui/UIBase.h"

class CardInfoEquipmentUI;
class ICardInfoSystem;
struct CardEquipmentData;

class CardPetInfoOnLeftUI : public UIBase {
 public:
  CardPetInfoOnLeftUI(Ref<GameObject> parent, Back<ICardInfoSystem> callBack);
  // Other keys than EPetSlot_1 in the map are ignored; cardId serves only the red tip.
  void SetData(Map<GameClient::EPetSlot, Ref<CardEquipmentData>> data, int cardId);

 private:
  // Made in the constructor and refilled by each SetData.
  Ref<CardInfoEquipmentUI> m_slot;
};

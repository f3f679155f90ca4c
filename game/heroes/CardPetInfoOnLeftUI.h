// The pets that protect a hero.
#pragma once

#include "abi/HeroEnums.h"
#include "engine/base/Map.h"
#include "game/ui/UIBase.h"

class ICardInfoSystem;
struct CardEquipmentData;

class CardPetInfoOnLeftUI : public UIBase {
 public:
  CardPetInfoOnLeftUI(Ref<GameObject> /*parent*/, ICardInfoSystem* /*callBack*/) {
    NotBuilt("CardPetInfoOnLeftUI");
  }
  void SetData(Map<GameClient::EPetSlot, Ref<CardEquipmentData>> /*data*/, int /*cardId*/) {
    NotBuilt("CardPetInfoOnLeftUI::SetData");
  }
};

// One piece of a hero's equipment.
#pragma once

#include "engine/scene/GameObject.h"

class ICardEquipInfoSystem;
struct GameCard;
namespace GameClient {
struct Equip;
}

class CardEquipInfoHero : public Shared {
 public:
  CardEquipInfoHero(Ref<GameObject> /*cell*/, ICardEquipInfoSystem* /*callBack*/) {
    NotBuilt("CardEquipInfoHero");
  }
  void SetCardData(Ref<GameClient::Equip> /*equip*/, Ref<GameCard> /*card*/, bool /*isUpDate*/) {
    NotBuilt("CardEquipInfoHero::SetCardData");
  }  // none hides it
  void SetSelected(int /*selectEquipID*/) { NotBuilt("CardEquipInfoHero::SetSelected"); }
  void Destroy() { NotBuilt("CardEquipInfoHero::Destroy"); }
};

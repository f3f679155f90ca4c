// Awakens a piece of equipment.
#pragma once

#include "engine/scene/GameObject.h"

class ICardEquipInfoSystem;
struct GameCard;
namespace GameClient {
struct Equip;
}

class CardAwakeIntensifyInfo : public Shared {
 public:
  CardAwakeIntensifyInfo(Ref<GameObject> /*panel*/, ICardEquipInfoSystem* /*callBack*/) {
    NotBuilt("CardAwakeIntensifyInfo");
  }
  void SetData(Ref<GameClient::Equip> /*equip*/, int /*index*/, int /*card_sid*/, Ref<GameCard> /*card*/) {
    NotBuilt("CardAwakeIntensifyInfo::SetData");
  }
  void ShowTop() { NotBuilt("CardAwakeIntensifyInfo::ShowTop"); }
  void EquipDropStar() { NotBuilt("CardAwakeIntensifyInfo::EquipDropStar"); }  // once the player has agreed
  void Destroy() { NotBuilt("CardAwakeIntensifyInfo::Destroy"); }
};

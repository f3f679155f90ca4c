// Strengthens a piece of equipment.
#pragma once

#include "engine/base/Map.h"
#include "engine/scene/GameObject.h"

class ICardEquipInfoSystem;
struct GameCard;
namespace GameClient {
struct Equip;
}

class CardEquipIntensifyInfo : public Shared {
 public:
  CardEquipIntensifyInfo(Ref<GameObject> /*panel*/, ICardEquipInfoSystem* /*callBack*/) {
    NotBuilt("CardEquipIntensifyInfo");
  }
  void SetData(Ref<GameClient::Equip> /*equip*/, int /*index*/, int /*card_sid*/,
               List<Ref<GameClient::Equip>> /*equips*/, Ref<GameCard> /*card*/, bool /*update*/) {
    NotBuilt("CardEquipIntensifyInfo::SetData");
  }
  void Show_Obj_I_1(Map<int, int> /*items*/) {
    NotBuilt("CardEquipIntensifyInfo::Show_Obj_I_1");
  }  // the items to feed, by id
  void RefreshChooseItems_I_1(int /*itemSid*/, int /*count*/) {
    NotBuilt("CardEquipIntensifyInfo::RefreshChooseItems_I_1");
  }
  void Destroy() { NotBuilt("CardEquipIntensifyInfo::Destroy"); }
};

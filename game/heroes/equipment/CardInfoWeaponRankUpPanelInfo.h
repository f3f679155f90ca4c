// What a break or an awakening has made of a piece of equipment.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/heroes/equipment/ICardEquipInfoSystem.h"

namespace GameClient {
struct Equip;
}

class CardInfoWeaponRankUpPanelInfo : public Shared {
 public:
  explicit CardInfoWeaponRankUpPanelInfo(Ref<GameObject> panel);
  void SetData(Ref<GameClient::Equip> before, Ref<GameClient::Equip> after, CardEquipType type);

 private:
  Ref<GameObject> m_panel;
};

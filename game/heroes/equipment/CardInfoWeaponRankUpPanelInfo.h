// What a break or an awakening has made of a piece of equipment. Of several each is told, one after the
// other.
#pragma once

#include <deque>

#include "abi/RecordNames.h"
#include "engine/scene/GameObject.h"
#include "game/heroes/equipment/ICardEquipInfoSystem.h"

class CardInfoWeaponRankUpPanelInfo : public Shared {
 public:
  struct Growth {
    Ref<GameClient::Equip> before, after;
    CardEquipType type;
  };

  explicit CardInfoWeaponRankUpPanelInfo(Ref<GameObject> panel);
  void Tell(const Growth& growth);

 private:
  void ShowNext();
  void Show(const Growth& growth);

  Ref<GameObject> m_panel;
  std::deque<Growth> m_untold;
};

// The player's wings, and which of them are worn in which slot. Like FashionBag.
#pragma once

#include "abi/RecordNames.h"
#include "game/native/model/AppearanceItem.h"

struct PlayerWings : AppearanceItem {
  int inst_id_ = 0;
};

class WingsBag : public Shared {
 public:
  void addPlayerWings(Ref<PlayerWings> wings);
  void removePlayerWings(int id);
  Ref<PlayerWings> getPlayerWings(int id) const;
  void equipWing(int index, int id);
  void delEquipwing(int index);
  Ref<PlayerWings> getEquipWingByIndex(int index) const;
  bool dragEquipWing(std::uint8_t src_index, std::uint8_t tar_index);
  void getEquipWingAttrAddition(List<Ref<GameClient::SProInfo>> player_pros,
                                List<Ref<GameClient::SProInfo>> card_pros) const;

  Map<int, Ref<PlayerWings>> wings_ = Map<int, Ref<PlayerWings>>::New();
  Map<int, int> equip_wings_ = Map<int, int>::New();  // the id in each slot
};

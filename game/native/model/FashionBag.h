// The player's clothes, and which of them are worn in which slot.
#pragma once

#include "abi/RecordNames.h"
#include "game/native/model/AppearanceItem.h"

struct PlayerFashion : AppearanceItem {
  int id_ = 0;
  std::int16_t hair_plant_id_ = 0, body_plant_id_ = 0;
  int custom_hair_color_ = 0, custom_body_color_ = 0;
  std::uint8_t dyeing_ = 0;
};

class FashionBag : public Shared {
 public:
  void addPlayerFashion(Ref<PlayerFashion> fashion);  // one that is worn takes its slot, if that is free
  void removePlayerFashion(int id);
  Ref<PlayerFashion> getPlayerFashion(int id) const;
  void equipFashion(int index, int id);
  void delEquipFashion(int index);
  Ref<PlayerFashion> getEquipFashionByIndex(int index) const;
  bool dragEquipFashion(std::uint8_t src_index, std::uint8_t tar_index);  // swaps with what is there
  // What the worn ones add to the player and to each hero, appended to the two lists: the same attributes in
  // the same order.
  void getEquipFashionAttrAddition(List<Ref<GameClient::SProInfo>> player_pros,
                                   List<Ref<GameClient::SProInfo>> card_pros) const;

  Map<int, Ref<PlayerFashion>> Fashions_ = Map<int, Ref<PlayerFashion>>::New();
  Map<int, int> equip_fashions_ = Map<int, int>::New();  // the id in each slot
};

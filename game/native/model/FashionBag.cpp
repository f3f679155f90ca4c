/*
 * Keeps the owned clothes by id and the worn ids by slot. Adding, removing, dragging and summing
 * go through WornItems, which Worn builds from both maps for each call.
 */
#include "game/native/model/FashionBag.h"

#include <cmath>

#include "game/native/config/AppearanceData.h"
#include "game/native/model/WornItems.h"

namespace {

WornItems<PlayerFashion> Worn(const FashionBag& bag) {
  return {bag.Fashions_, bag.equip_fashions_};
}

}  // namespace

void FashionBag::addPlayerFashion(Ref<PlayerFashion> fashion) {
  Worn(*this).Add(fashion->id_, fashion);
}
void FashionBag::removePlayerFashion(int id) {
  Worn(*this).Remove(id);
}
Ref<PlayerFashion> FashionBag::getPlayerFashion(int id) const {
  return Fashions_.Find(id);
}
void FashionBag::equipFashion(int index, int id) {
  // Replaces what the slot held. The id isn't looked up in Fashions_, so a slot can name a fashion
  // before it has been added.
  equip_fashions_.Set(index, id);
}
void FashionBag::delEquipFashion(int index) {
  equip_fashions_.Remove(index);
}
Ref<PlayerFashion> FashionBag::getEquipFashionByIndex(int index) const {
  return Worn(*this).In(index);
}
bool FashionBag::dragEquipFashion(std::uint8_t src_index, std::uint8_t tar_index) {
  return Worn(*this).Drag(src_index, tar_index);
}

void FashionBag::getEquipFashionAttrAddition(List<Ref<GameClient::SProInfo>> player_pros,
                                             List<Ref<GameClient::SProInfo>> card_pros) const {
  // AddUp gets this as its rounding rule: fractions go up, so 2.1 counts as 3.
  auto counted = [](float value) { return std::ceil(value); };
  Worn(*this).AddUp(&GameClient::getFashionData, counted, player_pros, card_pros);
}

/*
 * Lends its two maps to WornItems, which keeps the slot table and each wing's own equip_index_ in
 * step when wings are added, removed or dragged. equipWing and delEquipwing write only the slot
 * table and leave the wing's state_ and equip_index_ as they were.
 */
#include "game/native/model/WingsBag.h"

#include "engine/base/Numbers.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/model/WornItems.h"

namespace {

// The maps are handles, so the helper works on the bag's own contents, not on copies.
WornItems<PlayerWings> Worn(const WingsBag& bag) {
  return {bag.wings_, bag.equip_wings_};
}

}  // namespace

void WingsBag::addPlayerWings(Ref<PlayerWings> wings) {
  Worn(*this).Add(wings->inst_id_, wings);
}
void WingsBag::removePlayerWings(int id) {
  Worn(*this).Remove(id);
}
Ref<PlayerWings> WingsBag::getPlayerWings(int id) const {
  return wings_.Find(id);
}
void WingsBag::equipWing(int index, int id) {
  equip_wings_.Set(index, id);
}
void WingsBag::delEquipwing(int index) {
  equip_wings_.Remove(index);
}
Ref<PlayerWings> WingsBag::getEquipWingByIndex(int index) const {
  return Worn(*this).In(index);
}
bool WingsBag::dragEquipWing(std::uint8_t src_index, std::uint8_t tar_index) {
  return Worn(*this).Drag(src_index, tar_index);
}

void WingsBag::getEquipWingAttrAddition(List<Ref<GameClient::SProInfo>> player_pros,
                                        List<Ref<GameClient::SProInfo>> card_pros) const {
  // By the value as it is shown: 10.0000005 counts as 10.
  auto counted = [](float value) { return static_cast<float>(std::ceil(*ParseDouble(ToText(value)))); };
  // Each value is rounded up before the sum: two wings with 10.2 count as 11 + 11 = 22, not 21.
  Worn(*this).AddUp(&GameClient::getWingsData, counted, player_pros, card_pros);
}

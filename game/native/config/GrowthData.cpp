/*
 * Reads war souls, pets and the artifact weapon from the native library into lists and records.
 * Rows arrive as addresses in fixed arrays, while properties arrive as parallel arrays of indexes
 * and values that are joined into pairs here. What a failed call gives differs: the two weapon
 * cells return a fresh record with defaults, the lists of weapon levels come back empty.
 */
#include "game/native/config/GrowthData.h"

#include "abi/AppearanceRecords.h"
#include "abi/CommonRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemRecords.h"
#include "game/native/config/RowBodies.h"
#include "game/native/import/Growth.h"

namespace GameClient {

#include "game/native/config/GrowthData.inc"

List<Ref<SWarSoulActive>> getWarSoulActiveAll() {
  std::array<Address, 10> slots{};
  return Copies<SWarSoulActive>(slots, ClientImport::getSWarSoulActiveAll(slots));
}

List<Ref<SAttriPair>> getAllWarSoulAttri() {
  std::array<int, 20> indexes{}, values{};
  int count = ClientImport::getSAllWarSoulAttri(Me(), indexes, values);
  auto pairs = List<Ref<SAttriPair>>::New();
  // The count is held within the arrays: 25 would give 20 pairs, and -1 none. Entry i of both
  // arrays belongs to the same pair.
  for (int i = 0; i < Clamp(count, 0, 20); ++i) {
    auto pair = New<SAttriPair>();
    pair->attri_index_ = indexes[i];
    pair->attri_value_ = values[i];
    pairs.Add(pair);
  }
  return pairs;
}

List<int> getCardCombinePets(int card_sid) {
  std::array<int, 3> pets{};
  ClientImport::getCardCombinePets(Me(), card_sid, pets);
  // Zeros are kept, because the position in the list tells the place; filtering them would shift
  // the pets behind.
  return First(pets, 3);
}

List<int> getAllPetFragIds() {
  std::array<int, 100> slots{};
  // Only as many ids as the call reports are looked at, and those of 0 or below are dropped.
  return First(slots, ClientImport::getAllPetFragIds(Me(), slots)).FindAll([](int id) { return id > 0; });
}

List<Ref<DisplayPropInfo>> getGamePetAllPropsByParam(int pet_pid, int pet_level, int pet_star,
                                                     int pet_awaken_rank) {
  std::array<int, 100> indexes{};
  std::array<double, 100> values{};
  int count = ClientImport::getGamePetAllPropsByParam(Me(), pet_pid, pet_level, pet_star, pet_awaken_rank,
                                                      indexes, values);
  auto props = List<Ref<DisplayPropInfo>>::New();
  // As with the war souls, the clamp keeps i inside both arrays, which must have the same size as
  // its limit of 100.
  for (int i = 0; i < Clamp(count, 0, 100); ++i) {
    auto prop = New<DisplayPropInfo>();
    prop->prop_index_ = indexes[i];
    prop->prop_value_ = values[i];
    props.Add(prop);
  }
  return props;
}

List<Ref<PlayerReward>> getDecomposeRewards(int pet_pid) {
  std::array<Address, 10> slots{};
  return Copies<PlayerReward>(slots, ClientImport::getDecomposeRewards(Me(), pet_pid, slots));
}

// --- The artifact weapon.

Ref<WeaponQualityItem> getWeaponQualityCell(int level) {
  std::array<Address, 50> slots{};
  // Success alone isn't enough: the first slot must also hold an address. Only that slot is used.
  bool found = ClientImport::getWeaponQualityItem(level, slots) && slots[0];
  return found ? CopyNative<WeaponQualityItem>(slots[0]) : New<WeaponQualityItem>();
}

List<int> getWeaponQualityLevelAttr(int& level, int& fight, std::uint8_t& visible, std::uint8_t& is_max) {
  std::array<int, 5> slots{};
  // The call answers yes or no rather than with a count, so the list has either all 5 values or
  // none.
  return First(slots,
               ClientImport::getWeaponQualityLevelAttr(Me(), level, fight, visible, is_max, slots) ? 5 : 0);
}

Ref<WeaponTalentAttr> getWeaponTalentCell(int type, int line_idx, int attr_idx) {
  // Slots 0 to 2 hold name, number and description; the levels begin at slot 3. That leaves 50 - 3
  // = 47 slots for them, and the start and the limit must move together to stay inside the array.
  constexpr int firstLevel = 3;
  auto attr = New<WeaponTalentAttr>();
  std::array<Address, 50> slots{};
  // On failure the caller gets the record with its defaults, not none.
  if (!ClientImport::getWeaponTalentItem(type, line_idx, attr_idx, slots)) return attr;
  attr->m_attr_name = CopyNative<Text>(slots[0]);
  attr->m_attr_oper = static_cast<int>(slots[1]);  // the number itself
  attr->m_attr_desc = CopyNative<Text>(slots[2]);
  attr->m_attr_list = CopyUntilNull<WeaponTalentAttrLevel>(&slots[firstLevel], 50 - firstLevel);
  return attr;
}

List<Ref<SSpeWeaponTalentLevel>> getWeaponTalentLevelAttr(int type) {
  std::array<Address, 25> slots{};
  auto levels = List<Ref<SSpeWeaponTalentLevel>>::New();
  if (!ClientImport::getWeaponTalentLevelAttr(Me(), type, slots)) return levels;
  // Each slot is added without a test for 0, so that index i in the list stays place i. A failed
  // call gives an empty list instead of 25 entries.
  for (Address slot : slots) levels.Add(CopyNative<SSpeWeaponTalentLevel>(slot));
  return levels;
}

}  // namespace GameClient

// Rows and figures about runes, war souls, pets and the artifact weapon. RowWords.h tells how the list reads.
#pragma once

#include "game/native/config/RowWords.h"

#define ENTRIES "abi/entries/growth.inc"
#include "game/native/config/Declare.h"

namespace GameClient {

#include "game/native/config/GrowthData.inc"

List<Ref<SWarSoulActive>> getWarSoulActiveAll();
List<Ref<SAttriPair>> getAllWarSoulAttri();

List<int> getCardCombinePets(int card_sid);  // one for each of the hero's three places, 0 for an empty one
List<int> getAllPetFragIds();
constexpr std::array<std::uint16_t, 4> getPetExpItems() {
  return {30055, 30056, 30057, 30058};
}
List<Ref<DisplayPropInfo>> getGamePetAllPropsByParam(int pet_pid, int pet_level, int pet_star,
                                                     int pet_awaken_rank);
List<Ref<PlayerReward>> getDecomposeRewards(int pet_pid);

Ref<WeaponQualityItem> getWeaponQualityCell(int level);
List<int> getWeaponQualityLevelAttr(int& level, int& fight, std::uint8_t& visible, std::uint8_t& is_max);
Ref<WeaponTalentAttr> getWeaponTalentCell(int type, int line_idx, int attr_idx);
List<Ref<SSpeWeaponTalentLevel>> getWeaponTalentLevelAttr(
    int type);  // one for each place, none for an empty one

}  // namespace GameClient

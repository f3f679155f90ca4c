/*
 * Tells what a thing is good for by trying it against a fixed table of kinds, each with its own
 * test. The first row that fits wins, so the order of the rows is part of the rule: the test for
 * things that can be sold comes last and catches only what no earlier row took.
 */
#include "game/items/draws/ThingUse.h"

#include <algorithm>

#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/KnownRows.h"

using namespace GameClient;

const ThingUse* ThingUse::Of(const SItemData& thing) {
  // The table lives as long as the program, so callers may keep the returned pointer and must not
  // delete it.
  static const ThingUse uses[] = {
      {[](const SItemData& thing) { return thing.item_effect_ == EItemEffect_CardExp; }, "Lotus",
       "BattleSound/Battle_Heal", 10904, "", ELimitSystemType_CardSystem},
      {[](const SItemData& thing) { return thing.item_type_ == EItemType_Equipment; }, "Slash",
       "BattleSound/Battle_Swing", 10905, "", ELimitSystemType_CardSystem},
      {[](const SItemData& thing) {
         // Only this row names a page; the others keep the default, Prop.
         return thing.item_sid_ == REFINING_STONE || thing.item_sid_ == AWAKENING_STONE;
       },
       "Hammer", "BattleSound/Battle_Guard", 10906, "Sword_SpiritSteel", ELimitSystemType_CardSystem,
       CardInfoSysType::Equip},
      {[](const SItemData& thing) { return thing.item_effect_ == EItemEffect_PlayerPoint; }, "Flame",
       "BattleSound/Battle_Fire", 10907, "Item_Flag", ELimitSystemType_BagSystem},
      {[](const SItemData& thing) { return thing.item_sid_ == MOP_UP_VOUCHER; }, "Rider",
       "BattleSound/Battle_Hoofs", 10908, "Item_Flag", ELimitSystemType_FieldNormal},
      {[](const SItemData& thing) { return thing.sell_type_ != 0; }, "CoinRain", "Sound_Money", 10909,
       "Item_Coins", ELimitSystemType_BagSystem}};
  auto found = std::ranges::find_if(uses, [&](const ThingUse& use) { return use.isOf(thing); });
  return found == std::end(uses) ? nullptr : found;
}

// Rows and figures about items, shops, chests and the buying of currencies.
#pragma once

#include "abi/EnumNames.h"
#include "abi/KnownRows.h"

#define ENTRIES "abi/entries/item.inc"
#include "game/native/config/Declare.h"

namespace GameClient {

Ref<ItemData> getItemData(int item_sid);                // with its materials and effects
List<Ref<DropPathData>> getDropPathData(int item_sid);  // the stages that drop it
constexpr std::uint16_t getMopUpVoucherId() {
  return MOP_UP_VOUCHER;
}
// Whether a piece can be put on, and which one; `item` stays as it is when there is none.
EquipmentState checkEquipItem(int card_sid, std::uint8_t equip_slot, Ref<ItemData>& item);

bool getShopItemPrice(std::uint8_t shop_type, int item_id, int& cost_type, int& price);  // false: it has none
int getShopTimeCd(std::uint8_t shop_type);             // the hour of the next refresh
bool getTimeLimitShopAppear(std::uint8_t& shop_type);  // a shop that has opened for a while, told once

}  // namespace GameClient

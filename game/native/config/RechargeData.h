// Rows and figures about recharging, the VIP shop and discounts. RowWords.h tells how the list reads.
#pragma once

#include "game/native/config/RowWords.h"

#define ENTRIES "abi/entries/recharge.inc"
#include "game/native/config/Declare.h"

namespace GameClient {

#include "game/native/config/RechargeData.inc"

List<Ref<VipShopItemGroup>> getVipShopItemGroupList();
bool AreAllPacksTaken();  // of diamonds, for today, as far as the server has told

}  // namespace GameClient

/*
 * Builds the VIP shop as a tree of groups and their items, asking the native library for one entry
 * at a time by its position.
 */
#include "game/native/config/RechargeData.h"

#include "abi/CommonRecords.h"
#include "abi/RechargeRecords.h"
#include "game/native/config/RowBodies.h"
#include "game/native/import/Recharge.h"

namespace GameClient {

#include "game/native/config/RechargeData.inc"

List<Ref<VipShopItemGroup>> getVipShopItemGroupList() {
  auto groups = List<Ref<VipShopItemGroup>>::New();
  int count = ClientImport::getVipShopItemGroupCount();
  for (int at = 0; at < count; ++at) {
    auto group = New<VipShopItemGroup>();
    // One call does two things: it fills in the group's level, prices and limit, and answers how
    // many items the next loop has to ask for.
    int items = ClientImport::getVipShopItemGroupInfo(at, group->vip_level_, group->original_price_,
                                                      group->present_price_, group->limit_times_);
    group->vip_items_ = List<Ref<SVipShopItem>>::New();
    for (int i = 0; i < items; ++i) {
      auto item = New<SVipShopItem>();
      ClientImport::getVipShopItemInfo(at, i, item->item_type_, item->item_id_, item->item_count_);
      group->vip_items_.Add(item);
    }
    groups.Add(group);
  }
  return groups;
}

}  // namespace GameClient

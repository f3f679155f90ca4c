/*
 * Fetches rows about activities, rewards and carnivals from the native library and turns them into
 * the client's own objects. For lists of rows, a function lends the import call a fixed array of
 * addresses, and the rows are then copied from the slots that were filled. Lists of plain numbers
 * are sized by a first call and filled by a second. The functions can be called in any order, but
 * getEnhancePromotionDatas refills a map that is shared between its callers.
 */
#include "game/native/config/ActivityData.h"

#include "abi/ActivityRecords.h"
#include "abi/AppearanceRecords.h"
#include "abi/CommonRecords.h"
#include "abi/ItemRecords.h"
#include "abi/LotteryRecords.h"
#include "abi/MinigameRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/RechargeRecords.h"
#include "abi/SocialRecords.h"
#include "game/native/config/RowBodies.h"
#include "game/native/import/Activity.h"

namespace GameClient {

#include "game/native/config/ActivityData.inc"

namespace {

template <class Row, std::size_t most>
auto ByTypes(const std::array<Address, most>& slots, int count) {
  // At makes a missing inner map or list, so rows can be added straight away and keep their order.
  // Rows with types (1, 2), (1, 3) and (1, 2) give two rows under 1 and 2, and one under 1 and 3.
  auto types = Map<int, Map<int, List<Ref<Row>>>>::New();
  for (auto row : Copies<Row>(slots, count)) types.At(row->mainType_).At(row->secondType_).Add(row);
  return types;
}

}  // namespace

Ref<SActivityIndexItem> getActivityIndexDataByActivityID(int activity_id) {
  auto item = CopyNative<SActivityIndexItem>(ClientImport::getActivityIndexItemByActivityID(activity_id));
  if (!item) return nullptr;
  // The texts mark a line break by "[Enter]", so "a[Enter]b" becomes two lines.
  item->title_ = item->title_.Replace("[Enter]", "\n");
  item->description_ = item->description_.Replace("[Enter]", "\n");
  return item;
}

List<int> getActivityIndexList() {
  // A negative sum counts as zero, since a list cannot have a negative length.
  auto ids = List<int>::New(std::max(0, ClientImport::getActivityIndexItemSum()));
  // The address of the first element exists only if there is one, so an empty list skips the call.
  if (ids.Count() > 0) ClientImport::getActivityIndexIDs(&ids[0], ids.Count());
  return ids;
}

List<int> getActivityItemIDList() {
  auto ids = List<int>::New(std::max(0, ClientImport::getActivityItemSum()));
  if (ids.Count() > 0) ClientImport::getActivityItemIDs(&ids[0], ids.Count());
  return ids;
}

int getActivityReward(int day, int act_type, List<Ref<PlayerReward>>& rewards, int& gift_flag) {
  std::array<Address, 8> slots{};
  int count = ClientImport::getActivityReward(Me(), day, act_type, slots, gift_flag);
  rewards = Copies<PlayerReward>(slots, count);
  // A count of 0 still answers 1, with no rewards; only a negative count means -1.
  return count < 0 ? -1 : 1;
}

List<Ref<PlayerReward>> getFightRankReward(int type, int value) {
  std::array<Address, 6> slots{};
  // The call tells only whether it succeeded, not how many rows it wrote, so all six slots are
  // handed on.
  return Copies<PlayerReward>(slots, ClientImport::getFightRankReward(type, value, slots) ? 6 : 0);
}

Map<int, Ref<SEnhancePromotion>> getEnhancePromotionDatas() {
  std::array<Address, 500> slots{};
  // A handle to the shared map, not a copy: Clear also empties what earlier callers hold, so
  // nobody should be walking through it during this call.
  auto promotions = enhance_promotion_data_map_;
  promotions.Clear();
  for (auto row : Copies<SEnhancePromotion>(slots, ClientImport::getEnhancePromotionDatas(slots))) {
    promotions.Set(row->id_, row);
  }
  return promotions;
}

Map<int, Map<int, List<Ref<SCarnivalItemsData>>>> getCarnivalItemDatas() {
  std::array<Address, 500> slots{};
  // ByTypes takes the slots by reference and reads them in its body, after the call beside it has
  // filled them, whichever argument is evaluated first.
  return ByTypes<SCarnivalItemsData>(slots, ClientImport::getCarnivalItemDatas(slots));
}

Map<int, Map<int, List<Ref<SHolidayCarnivalItemsData>>>> getHolidayCarnivalItemDatas() {
  std::array<Address, 3000> slots{};
  return ByTypes<SHolidayCarnivalItemsData>(slots, ClientImport::getHolidayCarnivalItemDatas(slots));
}

Ref<SCarnivalConfigData> getCarnivalConfigData() {
  std::array<Address, 1> slots{};
  return ClientImport::getCarnivalConfigData(slots) < 1 ? nullptr : CopyNative<SCarnivalConfigData>(slots[0]);
}

Ref<LumoAwardGroup> getLumoVipAwardCell(int type) {
  auto group = New<LumoAwardGroup>();
  std::array<Address, 6> slots{};
  // An unknown type gives a group that is not filled in, rather than null.
  if (!ClientImport::getLumoVipAwardItem(type, slots)) return group;
  group->new_title = CopyNative<Text>(slots[0]);
  group->privilege_title = CopyNative<Text>(slots[1]);
  group->privilege_des = CopyNative<Text>(slots[2]);
  // The first three slots are texts and the last three rewards. If one of those is null, the list
  // has two entries and no gap.
  group->m_award_list = CopySkippingNull<PlayerReward>(&slots[3], 3);
  return group;
}

}  // namespace GameClient

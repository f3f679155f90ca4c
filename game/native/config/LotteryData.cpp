/*
 * Collects rewards of the god card activities and of the lots ranking. Two of the lists are built
 * in two steps: the native library first gives ids or a count, then each reward is looked up by
 * its id, and those without a row are left out. The detail getter works on a reward that was
 * fetched before and unfolds its arrays.
 */
#include "game/native/config/LotteryData.h"

#include "abi/ActivityRecords.h"
#include "abi/CommonRecords.h"
#include "abi/LotteryRecords.h"
#include "game/native/config/RowBodies.h"
#include "game/native/import/Lottery.h"

namespace GameClient {

#include "game/native/config/LotteryData.inc"

List<int> getAllOneScoreOfGodActivity(int activity_id) {
  std::array<int, 128> ids{};
  ClientImport::getAllOneScoreOfGodActivity(activity_id, ids);
  // The call gives no count here, so all 128 places are searched and the unfilled zeros dropped.
  return First(ids, 128).FindAll([](int id) { return id != 0; });
}

List<Ref<SGodCardOneScoreRewardItem>> getAllGodCardOneScoreRewards(int activity_id, int score) {
  std::array<int, 128> ids{};
  ClientImport::getAllGodCardOneScoreIds(activity_id, ids, score);
  auto rewards = List<Ref<SGodCardOneScoreRewardItem>>::New();
  for (int id : ids) {
    // A 0 is skipped, not taken as the end, so ids behind a gap are still found.
    if (auto reward = id ? getGodCardOneScoreReward(activity_id, id) : nullptr) rewards.Add(reward);
  }
  return rewards;
}

List<Ref<SActivityGodCardTopListReward>> getAllGodCardTopListActivityData(int activity_id) {
  auto rewards = List<Ref<SActivityGodCardTopListReward>>::New();
  int count = ClientImport::getAllGodCardTopListActivitys(activity_id);
  // Ids begin at 1 and include the count: 3 asks for 1, 2 and 3. A count of 0 or less gives an
  // empty list.
  for (int id = 1; id <= count; ++id) {
    if (auto reward = getGodCardTopListData(activity_id, id)) rewards.Add(reward);
  }
  return rewards;
}

Ref<GodCardOneScoreRewardDetialInfo> getGodCardOneScoreRewardDetialInfo(
    const Ref<SGodCardOneScoreRewardItem>& info) {
  auto detail = New<GodCardOneScoreRewardDetialInfo>();
  // info must not be none. Each array ends at its own null, so the two lists can differ in length.
  detail->rewards_ = CopyUntilNull<PlayerReward>(info->activity_rewards_);
  detail->name_list_ = CopyUntilNull<Text>(info->item_name_);
  return detail;
}

List<Ref<SPrayLotsRankAward>> getPrayLotsRankCell(int type) {
  std::array<Address, 50> slots{};
  // The answer is only whether there are rows, so either all 50 slots are handed on or none.
  return Copies<SPrayLotsRankAward>(slots, ClientImport::getPrayLotsRankData(type, slots) ? 50 : 0);
}

}  // namespace GameClient

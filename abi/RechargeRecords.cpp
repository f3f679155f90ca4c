/*
 * Lets three recharge records list their rewards in one way, through CopyFilled.
 */
#include "abi/RechargeRecords.h"

#include "abi/CommonRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/recharge.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/recharge.inc"

namespace GameClient {

namespace {

// Copying ends at the first null address, then rewards with a count of 0 drop out: A, B with count
// 0, null, C give only A.
List<Ref<PlayerReward>> CopyFilled(const std::array<Address, 10>& rewards) {
  return CopyUntilNull<PlayerReward>(rewards).FindAll([](auto reward) { return reward->reward_count_ != 0; });
}

}  // namespace

List<Ref<PlayerReward>> SRechargeHaveGiftData::getRewards() const {
  return CopyFilled(rewards_);
}

List<Ref<PlayerReward>> SFirstChargeActivityAward::getRewards() const {
  return CopyFilled(rewards_);
}

List<Ref<PlayerReward>> SLittleRechargeItem::getRewards() const {
  return CopyFilled(rewards_);
}

}  // namespace GameClient

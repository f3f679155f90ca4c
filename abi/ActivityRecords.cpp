/*
 * Copies the reward and checkpoint arrays of activity records into lists, and drops rewards whose
 * count disqualifies them. The record list activity.inc is read twice, each time after a different
 * engine header, so the order of these includes has to stay.
 */
#include "abi/ActivityRecords.h"

#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"

#include "engine/base/RecordTables.h"

#include "abi/records/activity.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/activity.inc"

namespace GameClient {

// The filter reads each reward without a null test, so it relies on the copy holding no null
// entries. Counts of 5, 0 and -1 leave only the 5.
List<Ref<PlayerReward>> SActivityItem::getChestReward() const {
  return CopyUntilNull<PlayerReward>(activity_rewards_).FindAll([](auto reward) {
    return reward->reward_count_ > 0;
  });
}

List<int> SCarnivalConfigData::getCheckPoints() const {
  return CopyUntilNull<int>(checkPoints_);
}

List<int> SHolidayCarnivalConfigData::getCheckPoints() const {
  return CopyUntilNull<int>(checkPoints_);
}

// Only the first 6 of the 10 are given.
List<Ref<PlayerReward>> SSpurtActivityItem::getRewards() const {
  // The limit is passed along with the raw pointer, since a pointer carries no length. Unlike
  // getChestReward, this filter drops only a count of exactly 0, so a negative count stays in the
  // list.
  return CopyUntilNull<PlayerReward>(rewards_.data(), 6).FindAll([](auto reward) {
    return reward->reward_count_ != 0;
  });
}

}  // namespace GameClient

/*
 * Prepares the award lists of a snatch record and joins the paired arrays of a group purchase into
 * one map. Both are plain steps on a single record and share no state. The list lottery.inc is
 * included twice, after different engine headers, and relies on that order.
 */
#include "abi/LotteryRecords.h"

#include "abi/ActivityEnums.h"
#include "engine/base/RecordTables.h"

#include "abi/records/lottery.inc"

#include "engine/base/RecordItems.h"

#include "abi/records/lottery.inc"

namespace GameClient {

// A new record has an empty list for each of these six types, so code that fills or reads them
// finds a list without adding one first.
SnatchAwardInfo::SnatchAwardInfo() {
  // A type that isn't named here gets no entry, so a further one that is to have awards must be
  // added to this list.
  for (auto type : {SnatchFuncType::fun_roulette, SnatchFuncType::extra_award_5s,
                    SnatchFuncType::extra_award_20s, SnatchFuncType::extra_award_50s,
                    SnatchFuncType::extra_award_100s, SnatchFuncType::extra_award_200s}) {
    snatch_award_items.Add(type, List<Ref<PlayerReward>>::New());
  }
}

// Pairs numbers_[i] with discounts_[i] by position. Numbers 10, 50, null and discounts 0.9, 0.8,
// null give 10 to 0.9 and 50 to 0.8.
Map<int, float> SGroupPurchaseConfigInfo::getNumberDiscounts() const {
  auto discounts = Map<int, float>::New();
  // The first null in either array ends the loop rather than being skipped, so entries behind a
  // gap are not read. The bound is that of numbers_ alone, so discounts_ must be at least as long.
  for (std::size_t i = 0; i < numbers_.size() && numbers_[i] && discounts_[i]; ++i) {
    // A number may occur only once, since Add throws when its key is already there.
    discounts.Add(CopyNative<int>(numbers_[i]), CopyNative<float>(discounts_[i]));
  }
  return discounts;
}

}  // namespace GameClient

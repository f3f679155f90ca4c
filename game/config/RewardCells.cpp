/*
 * Cuts table rows into rewards by stepping through the columns three cells at a time.
 */
#include "game/config/RewardCells.h"

#include "abi/ItemEnums.h"

using namespace GameClient;

Ref<PlayerReward> RewardIn(const Cells& cells, int column) {
  return PlayerReward::Of(cells.GetEnum<ERewardType>(column), cells.GetInt(column + 1),
                          cells.GetInt(column + 2));
}

List<Ref<PlayerReward>> RewardsIn(const Cells& cells, int from, int end) {
  auto rewards = List<Ref<PlayerReward>>::New();
  // An incomplete last group is dropped: from 4 with end 9 only column 4 is read, since 7 + 3 is
  // past 9.
  for (int column = from; column + 3 <= end; column += 3) {
    if (!cells.GetText(column).Trim().IsEmpty()) rewards.Add(RewardIn(cells, column));
  }
  return rewards;
}

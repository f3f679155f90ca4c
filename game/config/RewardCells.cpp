#include "game/config/RewardCells.h"

#include "abi/ItemEnums.h"

using namespace GameClient;

Ref<PlayerReward> RewardIn(const Cells& cells, int column) {
  auto reward = New<PlayerReward>();
  reward->reward_type_ = static_cast<std::uint8_t>(cells.GetEnum<ERewardType>(column));
  reward->reward_id_ = cells.GetInt(column + 1);
  reward->reward_count_ = static_cast<float>(cells.GetInt(column + 2));
  return reward;
}

List<Ref<PlayerReward>> RewardsIn(const Cells& cells, int from, int end) {
  auto rewards = List<Ref<PlayerReward>>::New();
  for (int column = from; column + 3 <= end; column += 3) {
    if (!cells.GetText(column).Trim().IsEmpty()) rewards.Add(RewardIn(cells, column));
  }
  return rewards;
}

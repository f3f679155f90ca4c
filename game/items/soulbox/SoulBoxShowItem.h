// SoulBoxShowItem: one of the things that the soul box holds, on its card.
#pragma once

#include "abi/RecordNames.h"
#include "game/items/draws/LotteryRewardShowItem.h"

class SoulBoxShowItem : public LotteryRewardShowItem {
 public:
  explicit SoulBoxShowItem(Ref<GameObject> parent);
  static Ref<GameClient::PlayerReward> RewardOf(const Ref<GameClient::SLotteryResultItem>& result);
  static Ref<ItemNormalData> DataOf(const Ref<GameClient::SLotteryResultItem>& result);
  // Heroes with the stars that they come with, in the frame of the highest quality.
  static Ref<ItemNormalData> DataOf(const Ref<GameClient::PlayerReward>& reward, Text plan);
};

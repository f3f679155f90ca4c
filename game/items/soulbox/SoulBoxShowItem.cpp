/*
 * Puts a lottery result on a card built from the lottery item prefab. A raw result first becomes a
 * PlayerReward in RewardOf, and DataOf then turns that reward into what the card shows, giving
 * heroes their own stars and frame.
 */
#include "game/items/soulbox/SoulBoxShowItem.h"

#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "game/native/config/HeroData.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

SoulBoxShowItem::SoulBoxShowItem(Ref<GameObject> parent)
    : LotteryRewardShowItem(PubMethod::GetInstanceGObyPath("LotteryCardSys/LotteryItem", parent)) {}

Ref<PlayerReward> SoulBoxShowItem::RewardOf(const Ref<SLotteryResultItem>& result) {
  auto reward = PlayerReward::Of(result->type_, 0);
  if (result->type_ == ERewardType_Card && result->item_id_ > 0) {
    reward->reward_type_ = ERewardType_Item;  // fragments of a hero who is there already
  }
  // The id follows the type as settled above: a card result with item_id_ 7 becomes item 7, one
  // with item_id_ 0 stays a hero and takes card_id_.
  reward->reward_id_ = reward->reward_type_ == ERewardType_Card ? result->card_id_ : result->item_id_;
  reward->reward_count_ = static_cast<float>(result->num_);
  return reward;
}

Ref<ItemNormalData> SoulBoxShowItem::DataOf(const Ref<SLotteryResultItem>& result) {
  return DataOf(RewardOf(result), "Plan1");
}

Ref<ItemNormalData> SoulBoxShowItem::DataOf(const Ref<PlayerReward>& reward, Text plan) {
  auto data = PubMethod::GetItemNormalData(reward, false, plan);
  auto hero = reward->reward_type_ == ERewardType_Card ? getCardData(reward->reward_id_) : nullptr;
  // Rewards that are no heroes, or heroes without a card row, keep what GetItemNormalData gave
  // them.
  if (!hero) return data;
  constexpr int quality = 12;
  PubMethod::GetShowStarInfo(hero->init_star_, data->m_starIconCount, data->m_starIcon);
  data->QualityBgName = PubMethod::GetQualityBGName(quality, 1, false);
  data->QualityColor = PubMethod::GetQualityColor(quality);
  return data;
}

/*
 * Sends uncollected rewards by mail, first turning any that have lost their use into coins; the
 * variant for an activity only looks up its name and passes on to the one that writes the letter.
 */
#include "clientdll/activities/common/Forgotten.h"

#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/social/mail/Mail.h"

using namespace GameClient;

// The only shop that takes it closes with its activity.
static Ref<PlayerReward> OfUse(Game& game, const Ref<PlayerReward>& reward) {
  constexpr double coinsOfCredit = 500;
  bool isHeld = IsHeld(game, ActivityType_BackFlow);
  if (reward->reward_type_ != ERewardType_BackflowCredit || isHeld) return reward;
  // 3 credits become 3 * 500 = 1500 coins. A new reward is made, so the caller's own stays as it
  // was.
  return RewardOf({ERewardType_Coin, 0, reward->reward_count_ * coinsOfCredit});
}

void SendForgotten(Game& game, const Text& where, const Rewards& rewards) {
  if (!rewards.Count()) return;
  auto left = Rewards::New();
  for (const Ref<PlayerReward>& reward : rewards) left.Add(OfUse(game, reward));
  SendMail(game, "運営", Str(where, "の受け取り忘れ"),
           Str("「", where, "」で受け取り忘れた報酬をお届けします。"), Gathered(left));
}
void SendForgotten(Game& game, ActivityType activity, const Rewards& rewards) {
  SendForgotten(game, NameOf(activity), rewards);
}

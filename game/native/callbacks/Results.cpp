// What battles, sweeps and chests of a scene bring.
#include "abi/BattleRecords.h"
#include "abi/BattleResults.h"
#include "abi/CommonRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemEnums.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/events/SocialEvents.h"
#include "game/native/model/GameScene.h"

using namespace GameClient;

namespace {

// Without what the result tells beside the rewards.
List<Ref<PlayerReward>> Rewards(const std::array<Address, 20>& addresses) {
  // The array has 20 slots and the first null ends it. The types are compared only after copying,
  // so a reward that is left out doesn't end the list.
  return CopyUntilNull<PlayerReward>(addresses).FindAll([](auto& reward) {
    int type = reward->reward_type_;
    return type != ERewardType_PlayerExp && type != ERewardType_PlayPoint && type != ERewardType_CardExp &&
           type != ERewardType_ActPoint;
  });
}

// The numbers are taken over as they are, but the three arrays hold native addresses. They are
// followed here, so this must run while the addresses still lead to records.
Ref<FieldReward> ResultOf(const SFieldReward& native) {
  auto result = New<FieldReward>();
  result->old_money_ = native.old_money_;
  result->old_coin_ = native.old_coin_;
  result->old_risk_coin_ = native.old_risk_coin_;
  result->new_money_ = native.new_money_;
  result->new_coin_ = native.new_coin_;
  result->new_risk_coin_ = native.new_risk_coin_;
  result->player_inc_exp_ = native.player_inc_exp_;
  result->card_inc_exp_ = native.card_inc_exp_;
  result->old_play_point_ = native.old_play_point_;
  result->new_play_point_ = native.new_play_point_;
  result->card_exp_ = CopyUntilNull<SCardExpReward>(native.m_card_exp_);
  result->other_reward_ = Rewards(native.m_other_reward_);
  result->ex_other_rewards_ = Rewards(native.m_ex_other_reward_);
  return result;
}

// Nothing is added up: the old values come from the first round and the new ones from the last.
// Rounds that go from 100 to 90 and from 90 to 80 points give 100 to 80. There must be at least
// one round, which HandleMopUpNodeEndCmd checks. The levels are those of the first card in each of
// the two rounds.
Ref<MopUpReward> SumOf(const List<Ref<FieldReward>>& rounds) {
  auto sum = New<MopUpReward>();
  if (rounds.First()->card_exp_.Count() > 0) {
    sum->old_level_ = rounds.First()->card_exp_.First()->old_level_;
    sum->new_level_ = rounds.Last()->card_exp_.First()->new_level_;
  }
  sum->old_play_point_ = rounds.First()->old_play_point_;
  sum->new_play_point_ = rounds.Last()->new_play_point_;
  // This is the client's own list, not a copy, so it must not be emptied afterwards.
  sum->other_reward_ = rounds;
  sum->last_exp_reward_ = game_client_->delay_mopUpLastReward_;
  return sum;
}

}  // namespace

namespace GameClientAdapter {

void HandleFieldResultsCmd(std::uint8_t field_score, int, Ref<SFieldReward> rewards, int result_type,
                           float criRate) {
  auto result = ResultOf(*rewards);
  switch (result_type) {
    case RewardsFor::Sweeping:
      // A later result of this kind replaces the earlier one, and no event tells of it. SumOf
      // reads it when the sweep ends.
      game_client_->delay_mopUpLastReward_ = result;
      return;
    case RewardsFor::Sweep:
      // One entry for each round, in the order of arrival, on which SumOf relies.
      game_client_->delay_mopUpRewardHandlers.Add(result);
      break;
    case RewardsFor::BattleLeft:
      // Without a scene there is nowhere to keep the result, so it is dropped and no event is
      // raised.
      if (!game_client_->game_scene_) return;
      game_client_->game_scene_->delay_reward_ = result;
      break;
    default:
      // Only here do the score and the rate go on to listeners; the kinds above drop both.
      return ServerEvents::HandleFieldResultsCmd(field_score, result, criRate);
  }
  ServerEvents::HandleDelayRewardsCmd(result_type);
}

void HandleMopUpNodeEndCmd(int cost_money) {
  // A cost above 0 is only passed on, and the rounds collected so far stay. With 0 or less the
  // sweep is over.
  if (cost_money > 0) return ServerEvents::HandleMopGenerlStoryNotify(cost_money);
  auto& rounds = game_client_->delay_mopUpRewardHandlers;
  if (rounds.Count() > 0) ServerEvents::HandleMopUpNodeEndCmd(SumOf(rounds));
  // A new list instead of clearing this one, since listeners may still hold it as other_reward_ of
  // the sum. As rounds is a reference, this replaces the client's list.
  rounds = rounds.New();
  game_client_->delay_mopUpLastReward_ = nullptr;
}

void HandlePvpSerialResultCmd(Records<PlayerReward> serial_rewards, Records<PlayerReward> shut_rewards) {
  // No count comes with these arrays, so the first null or the end of the array is the limit.
  ServerEvents::HandlePvpSerialResultCmd(serial_rewards.UntilNull(serial_rewards.Slots()),
                                         shut_rewards.UntilNull(shut_rewards.Slots()));
}

void HandleGetSceneChestReard(int count, Records<PlayerReward> rewards) {
  // A null stays as an empty entry, so every reward keeps its position: three slots with a null in
  // the middle give three entries.
  ServerEvents::HandleGetSceneChestReward(rewards.WithNone(count));
}
void HandleAutoGetFightReward(int count, Records<PlayerReward> rewards) {
  // Here nulls are left out, so the same three slots would give two rewards.
  ServerEvents::HandleAutoGetFightRewardCmd(rewards.SkippingNull(count));
}

}  // namespace GameClientAdapter

// Activities, recharges, and the rewards that come of them.
#include "abi/ActivityRecords.h"
#include "abi/CommonRecords.h"
#include "abi/LotteryRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/RechargeRecords.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/events/HeroEvents.h"
#include "game/native/events/LotteryEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/events/RechargeEvents.h"

using namespace GameClient;

namespace {

// The divine heroes' activity comes as a batch: states of score rewards and the ranking, then the whole.
struct DivineHeroes {
  // Both containers are null until the first HandlePlayerGodCardActDataBeginCmd, which is how the
  // functions below tell that no batch has begun.
  Map<int, int> states;  // by score
  List<Ref<PlayerGodCardActTopItem>> ranking;
};
DivineHeroes& divineHeroes = *new DivineHeroes;  // the native library may call until the very end

}  // namespace

namespace GameClientAdapter {

// --- Rewards.

void handleRewardsCmd(int type, Records<PlayerReward> rewards, int count) {
  // With nothing left in the list, no event is raised, so listeners get at least one reward.
  auto list = rewards.SkippingNull(count);
  if (list.Count() > 0) ServerEvents::HandleRewardsCmd(type, list);
}
void handleGeneralStoryOpenChestCmd(int ret, Text scene_name, int field_id, int count,
                                    Records<PlayerReward> rewards) {
  // Entries with a count of 0 or less are dropped, but the event is raised even if none remain,
  // because the result and the field matter by themselves.
  auto list = rewards.First(count).FindAll([](auto& reward) { return reward->reward_count_ > 0; });
  ServerEvents::handleGeneralStoryOpenChestCmd(ret, scene_name, field_id, list);
}
void handleSeniorChestRequestCmd(int result, int size, Records<PlayerReward> rewards) {
  // As in handleRewardsCmd, an empty list ends it here, and then the result isn't passed on
  // either.
  auto list = rewards.SkippingNull(size);
  if (list.Count() > 0) ServerEvents::handleSeniorChestRequest(result, list);
}
// No check for an empty list here: the event for this card is raised whatever the list holds.
void handleCardRebornRewardsCmd(int card_sid, int size, Records<PlayerReward> rewards) {
  ServerEvents::handleCardRebornRewards(card_sid, rewards.UntilNull(rewards.AtMost(size)));
}
void handleRealNameRewardsCmd(int size, Records<PlayerReward> rewards) {
  ServerEvents::handleRealNameRewards(rewards.UntilNull(size));
}
void handleCdKeyRewardsCmd(int size, Records<PlayerReward> rewards) {
  ServerEvents::handleCdKeyRewards(rewards.UntilNull(size));
}
void handleSignActRewardCmd(int count, Records<PlayerReward> rewards) {
  ServerEvents::handleSignActReward(rewards.WithNone(count));
}
// The first argument is ignored; only the reward goes on to the event.
void handleLuckActivityRewardCmd(std::uint8_t, Ref<PlayerReward> reward) {
  ServerEvents::handleLuckActivityReward(reward);
}

void handleActPointRewardCmd(int act_point_index, int count, Records<PlayerReward> rewards) {
  auto list = rewards.WithNone(count);
  // The index counts from ACT_POINT_ID_MAIN, which is box 0; ACT_POINT_ID_MAX is the last. An
  // index outside this range marks no box, yet its rewards are still announced below.
  if (act_point_index >= ACT_POINT_ID_MAIN && act_point_index <= ACT_POINT_ID_MAX)
    game_client_->player_->treasure_box_[act_point_index - ACT_POINT_ID_MAIN] = 1;
  ServerEvents::handleActPointReward(list);
}

// --- Recharges and spendings.

void HandleConsumeTotalStatusCmd(int type, int status, std::int64_t end_time,
                                 Records<SConsumeRewardData> items, int consume_value, int size) {
  ServerEvents::HandleConsumeTotalStatusCmd(type, status, end_time, items.WithNone(size), consume_value);
}
void handlePlayerFirstChargeAwardCmd(int state, int size, Records<PlayerReward> rewards) {
  auto list = rewards.WithNone(size);
  // Stored before the event, so that a listener that reads the player finds the new state.
  game_client_->player_->first_charge_state_ = state;
  ServerEvents::handlePlayerFirstChargeAward(state, size, list);
}
void handlePlayerFirstChargeDataCmd(int state, int id) {
  // Without a player there is nowhere to keep the state, and the event is dropped too.
  if (!game_client_->player_) return;
  game_client_->player_->first_charge_state_ = state;
  ServerEvents::handlePlayerFirstChargeData(state, id);
}
// Unlike the first recharge, this leaves the player's record alone: state and rewards travel only
// in the event.
void handlePlayerLargeChargeAwardCmd(int item_id, int state, int size, Records<PlayerReward> rewards) {
  ServerEvents::handlePlayerLargeChargeAward(item_id, state, size, rewards.WithNone(size));
}
void handlePlayerChargeTotalItemsCmd(int limit, int curr_act_open, int curr_act_charge_money,
                                     std::int64_t end_time, int size, Records<SPlayerChargeTotalItems> ids,
                                     std::int64_t time_begin, std::int64_t time_end) {
  ServerEvents::handlePlayerChargeTotalItems(limit, curr_act_open, curr_act_charge_money, end_time,
                                             ids.WithNone(size), time_begin, time_end);
}

// --- The divine heroes.

void HandlePlayerGodCardActDataBeginCmd() {
  // The names are references to the members, so after the assignment below they stand for the new
  // containers, and the clearing works on those. Later batches reuse the same two.
  auto& [states, ranking] = divineHeroes;
  if (!states) divineHeroes = {states.New(), ranking.New()};
  states.Clear();
  ranking.Clear();
}
// A score that comes before any batch has begun is dropped.
void HandlePlayerGodActScoreCmd(int score, int state) {
  if (divineHeroes.states) divineHeroes.states.Set(score, state);
}
// Rows are kept in the order they arrive; top is stored with the row and doesn't sort it.
void HandleGodCardActTopListCmd(std::int64_t db_player_id, Text name, int score, std::int64_t time, int top) {
  if (!divineHeroes.ranking) return;
  auto item = New<PlayerGodCardActTopItem>();
  item->db_player_id_ = db_player_id;
  item->name_ = name;
  item->score_ = score;
  item->time = time;
  item->top_ = top;
  divineHeroes.ranking.Add(item);
}
// Ends the batch by announcing what has been gathered. Nothing is cleared here: the next begin
// does that, so a second call without one would announce the same scores and ranking again.
void HandlePlayerGodCardActDataCmd(std::int64_t time, int player_score, int server_score) {
  if (divineHeroes.states)
    ServerEvents::HandlePlayerGodCardActDataCmd(time, player_score, server_score, divineHeroes.states,
                                                divineHeroes.ranking);
}

// --- The roulette.

void handleRouletteActivityInfo(int lasttime, int totalcost, int curcost, int count,
                                Records<PlayerReward> items) {
  // The event takes the time last, while the native call gives it first.
  ServerEvents::handleRouletteActivityInfo(totalcost, curcost, items.WithNone(count), lasttime);
}
void handleRouletteRewardInfo(int idx, int item_type, int item_id, int item_count) {
  ServerEvents::handleRouletteRewardInfo(idx, PlayerReward::Of(item_type, item_id, item_count));
}

// --- New settings of activities. The file is one of the client's own.

void handleCommerceConfigHotUpdate(Text file, List<std::uint8_t> tlist, int tcnt) {
  // Refused before any event is raised: "a.txt" passes, while "", ".a", "b/a" and "C:a" throw.
  if (file.IsEmpty() || file.StartsWith(".") || file.View().find_first_of("/\\:") != std::string_view::npos)
    Throw(Str("no plain file name: ", file).String());
  // The count is capped by the slots the list has: a tcnt of 5 with 3 slots reads 3. Every type
  // read raises its own event, with the same file.
  for (int type : FirstOf(tlist, std::min(tcnt, SlotsOf(tlist))))
    ServerEvents::handleCommerceConfigFileHotUpdate(ActivityType(type), file);
}

}  // namespace GameClientAdapter

// Welfare activities and rankings whose states come little by little. What was told so far is kept here, and
// goes whole with each event: the receivers hold the very lists that later calls change. It lasts for all
// logins of one account.
#include "abi/ActivityRecords.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionRecords.h"
#include "abi/RechargeRecords.h"
#include "game/activities/carnival/CarnivalServerData.h"
#include "game/activities/carnival/FestiCarnivalServerData.h"
#include "game/activities/discounts/PlayerDailyDiscountStatus.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/config/RechargeData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/RechargeEvents.h"
#include "game/native/events/SocialEvents.h"

using namespace GameClient;

namespace {

// Gathers the states of activities for the current account and raises ServerEvents with them. Some
// lists come as a beginning, single entries and an end: the beginning prepares the record in Told,
// the entries fill it and the end raises the event. Others come as one array, which Merge works
// into the kept map; a later reward call changes a single entry through Change and is told only if
// that entry is known. Mine hands out Told and has to be used for each access, since it notices a
// change of account. Charge signs, carnivals, discounts and double drops don't use Told.
struct Told {
  Text account;
  Ref<MondayWelfareData> monday_welfare_data_;
  Map<int, int> vip_first_buy_dic, vip_shop_buy_dic;
  Ref<OnlineRewardData> online_reward_data_;
  Ref<GatherCardData> gather_card_data_;
  Ref<TimeLimitedLoginData> time_limited_login_data_;
  Map<int, std::uint8_t> six_fight_states_, six_fight_sprint_states_;
  Map<std::uint8_t, std::uint8_t> challege_everyday_states_;
};

// On a change of account the whole record is replaced, not emptied. Receivers that still hold a
// list of the former account keep it unchanged, and the new account starts with null lists until
// Make creates them.
Told& Mine() {
  static auto& told = *new Told;  // the native library may call until the very end
  if (!(told.account == game_client_->account_name_)) {
    told = Told();
    told.account = game_client_->account_name_;
  }
  return told;
}

// Creates the map only if there is none, so receivers that were given it earlier keep looking at
// the one that is updated.
template <class K, class V>
void Make(Map<K, V>& map) {
  if (!map) map = Map<K, V>::New();
}
template <class T>
void Make(Ref<T>& record) {
  if (!record) record = New<T>();
}

// A state is named by one of its fields; a null one is skipped.
template <class K, class V, class State>
void Merge(const Map<K, V>& states, const Records<State>& news, int count, K State::*key) {
  // The count decides how far the array is read. Entries are added or overwritten; those that the
  // array doesn't name keep their old state.
  for (int i = 0; i < count; ++i) {
    if (auto state = news[i]) states.Set((*state).*key, state->state_);
  }
}
// False for one that no state has named.
template <class K, class V>
bool Change(const Map<K, V>& states, K key, V state) {
  // A null map means that no status has come yet for this account. With days 1 and 2 known, a
  // result for day 3 changes nothing and returns false, which keeps the callers from raising their
  // event.
  if (!states || !states.Contains(key)) return false;
  states.Set(key, state);
  return true;
}

Ref<OnlineRewardStatusItem> NewOnlineReward(int item_id, int award_seconds, int item_status) {
  auto item = New<OnlineRewardStatusItem>();
  item->item_id_ = item_id;
  item->award_seconds_ = award_seconds;
  item->rec_status_ = item_status;
  return item;
}

// Serves both carnival records, as it touches only four fields that they have in common.
template <class Data>
Ref<Data> CarnivalTask(int guid, int status, int value, int weight) {
  auto task = New<Data>();
  task->id = guid;
  task->progress = value;
  task->state = ECarnivalTaskStatus(status);
  task->point = weight;
  return task;
}

}  // namespace

// True only if at least one pack is known and none has a count below 1. Counts of 1 and 0 give
// false, because the search finds the 0; counts of 1 and 3 give true, because it finds nothing and
// returns a negative index. Without a list, or with an empty one, the answer is false.
bool GameClient::AreAllPacksTaken() {
  auto taken = Mine().vip_first_buy_dic;
  return taken && taken.Count() > 0 && taken.Values().FindIndex([](int times) { return times < 1; }) < 0;
}

namespace GameClientAdapter {

// --- Monday's tasks.

void HandleBeginMondayWelfareStatusCmd(std::int64_t activity_end_time, int activity_type, int sys_status,
                                       int activity_sub_id, int) {
  // Taken by reference, so that the record which Make creates ends up in Told; with a copy of the
  // handle it would be lost on return.
  auto& data = Mine().monday_welfare_data_;
  Make(data);
  data->activity_end_time_ = activity_end_time;
  data->activity_type_ = activity_type;
  data->sys_status_ = sys_status;
  data->activity_sub_id_ = activity_sub_id;
  Make(data->tasks_status_);
  // Tasks of the previous list must not survive into the new one. The map itself stays the same,
  // so a receiver that holds it sees it empty and then fill again.
  data->tasks_status_.Clear();
}
void HandleSingleMondayWelfareStatusCmd(int index, int target_type, int task_status, int current_value) {
  auto data = Mine().monday_welfare_data_;
  // Entries that arrive without a beginning for this account are dropped.
  if (!data) return;
  auto task = New<OnedayWelfareInfo>();
  task->target_type = target_type;
  task->task_status = task_status;
  task->current_value = current_value;
  data->tasks_status_.Set(index, task);
}
void HandleEndMondayWelfareStatusCmd() {
  if (auto data = Mine().monday_welfare_data_) ServerEvents::HandleMondayWelfareStatusCmd(data);
}

// --- Privileges of VIPs.

void HandleBeginVipWelfareDataStatusCmd(int) {
  // Unlike Monday's tasks, this list isn't emptied at a new beginning. Old entries stay until one
  // with the same index overwrites them.
  Make(Mine().vip_first_buy_dic);
}
void HandleVipWelfareDataStatusCmd(int money_index, int buy_status) {
  if (auto bought = Mine().vip_first_buy_dic) bought.Set(money_index, buy_status);
}
void HandleEndVipWelfareDataStatusCmd() {
  if (auto bought = Mine().vip_first_buy_dic) ServerEvents::HandleVipFirstButStatus(bought);
}

// Works as for the first purchases above, but with a map of its own, so equal indices don't
// collide.
void HandleBeginVipShopDataStatusCmd(int) {
  Make(Mine().vip_shop_buy_dic);
}
void HandleVipShopDataStatusCmd(int vip_index, int buy_status) {
  if (auto bought = Mine().vip_shop_buy_dic) bought.Set(vip_index, buy_status);
}
void HandleEndVipShopDataStatusCmd() {
  if (auto bought = Mine().vip_shop_buy_dic) ServerEvents::HandleVipExtraShopStatusCmd(bought);
}

// --- Rewards for time online.

void HandleBeginOnlineRewardStatusCmd(int total_online_time, int online_sys_status) {
  auto& data = Mine().online_reward_data_;
  Make(data);
  data->total_online_time_ = total_online_time;
  data->online_sys_status_ = online_sys_status;
  Make(data->online_items_);
  // A beginning announces a full list, so the rewards of the last one are removed before the new
  // ones are added.
  data->online_items_.Clear();
}
void HandleOnlineRewardStatusCmd(int item_id, int award_seconds, int item_status) {
  if (auto data = Mine().online_reward_data_)
    data->online_items_.Add(item_id, NewOnlineReward(item_id, award_seconds, item_status));
}
void HandleEndOnlineRewardStatusCmd() {
  if (auto data = Mine().online_reward_data_) ServerEvents::HandleLoadOnlineRewardStatusCmd(data);
}
void HandleSingleOnlineRewardStatusCmd(int item_id, int award_seconds, int item_status) {
  // Built in any case, because the event needs it even if no list has been loaded.
  auto news = NewOnlineReward(item_id, award_seconds, item_status);
  if (auto data = Mine().online_reward_data_) {
    // A known reward is changed in place, so those who hold its record see the new values; the new
    // record then serves only for the event.
    if (auto item = data->online_items_.Find(item_id)) {
      item->award_seconds_ = award_seconds;
      item->rec_status_ = item_status;
    } else if (item_id >= 1) {
      // Here the stored record and the one in the event are the same. An id below 1 is never
      // stored, though its event is still raised.
      data->online_items_.Add(item_id, news);
    }
  }
  ServerEvents::HandleSingleOnlineRewardStatusCmd(news);
}

// --- Gathering heroes, and logging in day by day.

void HandleGatherCardStatusCmd(int open, std::int64_t end_time, Records<SGatherCardState> states, int count) {
  auto& data = Mine().gather_card_data_;
  Make(data);
  Make(data->award_states);
  // Cards of an earlier message that are missing from this one remain in the list.
  Merge(data->award_states, states, count, &SGatherCardState::card_id_);
  data->open_ = open;
  data->end_time_ = end_time;
  ServerEvents::handleGatherCardStatusCmd(open, end_time, data->award_states);
}
void HandleGatherCardRewardCmd(int card_id, int result) {
  auto data = Mine().gather_card_data_;
  // The result becomes the card's new state. The event follows only for a card that a status
  // message has named.
  if (data && Change(data->award_states, card_id, result))
    ServerEvents::handleGatherCardRewardCmd(card_id, result);
}

void handleTimeLimitedLoginStatusCmd(int open, std::int64_t end_time, int login_days,
                                     Records<STimeLimitedLoginState> states, int size) {
  auto& data = Mine().time_limited_login_data_;
  Make(data);
  Make(data->award_states);
  // The day is the key here, so a reward call finds its entry by the number of days.
  Merge(data->award_states, states, size, &STimeLimitedLoginState::days_);
  data->login_days_ = login_days;
  data->open_ = open;
  data->end_time_ = end_time;
  ServerEvents::handleTimeLimitedLoginStatusCmd(open, login_days, data->award_states, end_time);
}
void handleTimeLimitedLoginRewardCmd(int days, int result) {
  auto data = Mine().time_limited_login_data_;
  if (data && Change(data->award_states, days, result))
    ServerEvents::handleTimeLimitedLoginRewardCmd(days, result);
}

void handleChargeSignStatusCmd(int open, int sign_days, int today_sign,
                               Records<SChargeSignRewardState> states, int size) {
  // A new map for each message: nothing is kept, and a receiver's list is not changed by later
  // calls.
  auto days = Map<int, int>::New();
  for (auto state : states.First(size)) days.Set(state->days_, state->state_);
  ServerEvents::handleChargeSignStatusCmd(open, sign_days, today_sign, days);
}
void handleChargeSignRewardCmd(int days, int result, Records<PlayerReward> rewards, int size) {
  ServerEvents::handleChargeSignRewardCmd(days, result, rewards.UntilNull(size));
}

// --- The ranking by power, its final spurt, and the daily challenge.

void handleFightRankStatusCmd(Ref<SFightRankData> data, Records<SFightRankState> states, int count) {
  // Without the ranking's own data the states are not merged either, so the kept list and the last
  // event stay in step.
  if (!data) return;
  auto& told = Mine().six_fight_states_;
  Make(told);
  Merge(told, states, count, &SFightRankState::score_);
  ServerEvents::HandleFightRankStatusCmd(data, told);
}
void handleFightRankRewardCmd(int score, std::uint8_t result) {
  if (Change(Mine().six_fight_states_, score, result)) ServerEvents::HandleFightRankRewardCmd(score, result);
}

void handleFightSprintStatusCmd(Ref<SFightSprintData> data, Records<SFightRankState> states, int count) {
  if (!data) return;
  // Kept apart from the ranking's states, because both are keyed by score and the same score may
  // occur in each.
  auto& told = Mine().six_fight_sprint_states_;
  Make(told);
  Merge(told, states, count, &SFightRankState::score_);
  ServerEvents::HandleFightSprintStatusCmd(data, told);
}
void handleFightSprintRewardCmd(int score, std::uint8_t result) {
  if (Change(Mine().six_fight_sprint_states_, score, result))
    ServerEvents::HandleFightSprintRewardCmd(score, result);
}

void HandleChallegeEverydayStatusCmd(int reputation, Records<SChallegeEverydayState> states, int count) {
  auto& told = Mine().challege_everyday_states_;
  Make(told);
  Merge(told, states, count, &SChallegeEverydayState::guid_);
  ServerEvents::HandleChallegeEverydayStatusCmd(reputation, told);
}
void handleChallegeEverydayRewardCmd(Records<SChallegeEverydayState> states, int count) {
  // Merge and not Change, so a guid that was unknown until now is added as well.
  Merge(Mine().challege_everyday_states_, states, count, &SChallegeEverydayState::guid_);
  auto changed = states.SkippingNull(count);
  // Only the changed entries are sent, not the kept map, and nothing is sent if all of them were
  // null.
  if (changed.Count() > 0) ServerEvents::HandleChallegeEverydayRewardCmd(changed);
}

// --- Carnivals and discounts.

void HandleCarnivalItemStatusCmd(int guid, int status, int value, int weight) {
  ServerEvents::HandleCarnivalItemStatusCmd(CarnivalTask<CarnivalServerData>(guid, status, value, weight));
}
void HandleHoildayCarnivalItemStatusCmd(int guid, int status, int value, int weight) {
  ServerEvents::HandleHoildayCarnivalItemStatusCmd(
      CarnivalTask<FestiCarnivalServerData>(guid, status, value, weight));
}

void HandleDailyDiscountTotalStatusCmd(int sys_on, std::int64_t end_second, int day_index,
                                       int normal_buy_limit, int normal_buy_count, int vip_buy_limit,
                                       int vip_buy_count) {
  // Lives in the data manager and not in Told, so Mine doesn't reset it on a change of account.
  // The reference lets the first call store its new object there; later calls update that same
  // object.
  auto& status = VornCore::GetInstance()->GetDataMgr()->m_playerDailyDiscountStatus;
  if (!status) status = New<PlayerDailyDiscountStatus>();
  // Done before the event, so that a receiver which reads the status finds the new values.
  status->SetData(sys_on, end_second, day_index, normal_buy_limit, normal_buy_count, vip_buy_limit,
                  vip_buy_count);
  ServerEvents::HandleDailyDiscountTotalStatusCmd(sys_on, end_second, day_index, normal_buy_limit,
                                                  normal_buy_count, vip_buy_limit, vip_buy_count);
}

void handleDoubleDropActivityDataCmd(int activity_id, std::int64_t begin_time, std::int64_t end_time,
                                     int remain_time, int sys_type) {
  ServerEvents::handleDoubleDropActivityData(activity_id, begin_time, end_time, remain_time, sys_type);
  // Set after the event has been raised, so the order matters to a receiver that reads sysType.
  VornCore::GetInstance()->GetDataMgr()->sysType = sys_type;
}

}  // namespace GameClientAdapter

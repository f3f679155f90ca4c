// Gifts for coming: the daily sign-in, a newcomer's login days, and time spent in the game.
#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/items/bag/Drops.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Competition.h"
#include "clientdll/raise/Login.h"
#include "clientdll/raise/Welfare.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/logins/Gifts.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/logins/Gifts.inc"

using namespace GameClient;

namespace {

Table<SSignInData> signIns("sign-in", {"index_"});
Table<LoginDayRow> loginDays("login-days", {"day"}, {RecordsIn<PlayerReward>("rewards")});
Table<SOnlineRewardActivityItem> onlineRewards("online-rewards", {"item_id_"},
                                               {RecordsIn<PlayerReward>("rewards_")});

// --- The daily sign-in. Whoever has the day's VIP level gets its multiple.

Good RewardOf(const SSignInData& row) {
  // The first column that is not 0 decides, and the rest are ignored: a row with an item and coins
  // gives only the item. Silver keys come last and need no test.
  if (row.card_sid_) return {ERewardType_Card, row.card_sid_, 1};
  if (row.item_id_) return {ERewardType_Item, row.item_id_, static_cast<double>(row.item_num_)};
  if (row.money_num_) return {ERewardType_Money, 0, static_cast<double>(row.money_num_)};
  if (row.coin_) return {ERewardType_Coin, 0, static_cast<double>(row.coin_)};
  if (row.gold_key_) return {ERewardType_GoldKey, 0, static_cast<double>(row.gold_key_)};
  return {ERewardType_SilverKey, 0, static_cast<double>(row.silver_key_)};
}

Verb signIn("signIn", [](Game& game, Words&) {
  auto player = game.Player();
  bool isFirst = !player->sign_today_;
  // The first call of a day looks at the next row, a second call at the row already signed: after
  // 4 sign-ins the first reads row 5, and the second reads row 5 again.
  Ref<SSignInData> row = signIns.Get(player->sign_num_ + (isFirst ? 1 : 0));
  // Past the last row there is nothing to sign for. All refusals come before the player is
  // changed.
  if (!row) Refuse();
  bool hasLevel = player->player_vip_level_ >= row->vip_level_;
  int times = std::max(row->vip_times_, 1);
  // A second call is only for someone who signed without the VIP level and has reached it since.
  if (!isFirst && (player->sign_vip_reward_ || !hasLevel)) Refuse();
  if (isFirst) ++player->sign_num_;
  player->sign_today_ = 1;
  player->sign_vip_reward_ = hasLevel;
  Good reward = RewardOf(*row);
  // With a multiple of 3, a player with the level gets 3 at once. One without it gets 1, and the
  // missing 2 on a second call, so both end with the same.
  reward.count *= !hasLevel ? 1 : isFirst ? times : times - 1;
  Give(game, reward);
  game.Show();
  Raise::handleSignIn(game.Client(), player->sign_today_, player->sign_vip_reward_, player->sign_num_);
});

// --- Login days.

Verb getSignActivityReward("getSignActivityReward", [](Game& game, Words& words) {
  Ref<LoginDayRow> row = loginDays.Get(words.Int());
  auto taken = game.Of<Gifts>()->login_days;
  // The missing row must be tested first, because the other tests read its day.
  if (!row || taken.Contains(row->day) || game.Player()->player_log_days_ < row->day) Refuse();
  taken.Add(row->day);
  auto rewards = RewardsAt(row->rewards);
  Give(game, rewards);
  Raise::handleSignActReward(game.Client(), rewards.Count(), rewards);
});

// After two weeks its page closes, and further days bring nothing.
void SendLoginDays(Game& game) {
  // Does nothing while the run lasts. Afterwards it may be called each day, since the marks below
  // leave nothing to send twice.
  if (RunOf(game, ActivityType_DailyReward).end > game.Now()) return;
  auto taken = game.Of<Gifts>()->login_days;
  auto forgotten = List<Ref<PlayerReward>>::New();
  for (const Ref<LoginDayRow>& row : loginDays.GetAll()) {
    if (taken.Contains(row->day)) continue;
    // Days not reached are marked as well, which is what closes them. With 5 login days and the
    // first 3 taken, days 4 and 5 are sent and the later ones are marked without a reward.
    taken.Add(row->day);
    if (game.Player()->player_log_days_ >= row->day) forgotten.AddRange(RewardsAt(row->rewards));
  }
  SendForgotten(game, ActivityType_DailyReward, forgotten);
}

// --- Time in the game.

RewardState::Code OnlineStateOf(Game& game, const SOnlineRewardActivityItem& row) {
  auto gifts = game.Of<Gifts>();
  // Taken is asked first, because the seconds stay above the mark after the reward has been
  // collected.
  if (gifts->online_taken.Contains(row.item_id_)) return RewardState::Taken;
  return gifts->online >= row.award_seconds_ ? RewardState::Reached : RewardState::Open;
}

void TellOnline(Game& game) {
  auto rows = onlineRewards.GetAll();
  Raise::handleBeginOnlineRewardStatus(game.Client(), static_cast<int>(game.Of<Gifts>()->online),
                                       ActivityStatus::IsHeld);
  for (const Ref<SOnlineRewardActivityItem>& row : rows)
    Raise::handleOnlineRewardStatus(game.Client(), row->item_id_, row->award_seconds_,
                                    OnlineStateOf(game, *row));
  Raise::handleEndOnlineRewardStatus(game.Client());
}

Verb onlineGetStatus("onlineGetStatus", [](Game& game, Words&) { TellOnline(game); });

Verb onlineGetAwardItem("onlineGetAwardItem", [](Game& game, Words& words) {
  Ref<SOnlineRewardActivityItem> row = onlineRewards.Get(words.Int());
  // An id without a row is answered with the whole state instead of a refusal.
  if (!row) return TellOnline(game);  // the client tells by its seconds that a time has come
  if (OnlineStateOf(game, *row) != RewardState::Reached) Refuse();
  // Marked before the answer is made, so that the state sent below is already Taken.
  game.Of<Gifts>()->online_taken.Add(row->item_id_);
  Give(game, RewardsAt(row->rewards_));
  Raise::handleSingleOnlineRewardStatus(game.Client(), row->item_id_, row->award_seconds_,
                                        OnlineStateOf(game, *row));
});

// Elapsed time is added unrounded. Only what is sent to the client is cut to whole seconds.
During count(Moment::Tick, [](Game& game) { game.Of<Gifts>()->online += game.Elapsed(); });

void SendOnlineRewards(Game& game) {
  auto forgotten = List<Ref<PlayerReward>>::New();
  for (const Ref<SOnlineRewardActivityItem>& row : onlineRewards.GetAll()) {
    // Only rewards reached but not collected are sent. They are not marked here, so the caller
    // must clear the time afterwards or they would be sent again.
    if (OnlineStateOf(game, *row) == RewardState::Reached) forgotten.AddRange(RewardsAt(row->rewards_));
  }
  SendForgotten(game, ActivityType_OnlineRewards, forgotten);
}

During newDay(Moment::NewDay, [](Game& game) {
  auto gifts = game.Of<Gifts>();
  auto player = game.Player();
  SendLoginDays(game);  // before this day counts as well
  SendOnlineRewards(game);
  // Must follow SendOnlineRewards, which still needs yesterday's seconds and marks.
  gifts->online = 0;
  gifts->online_taken.Clear();
  ++player->player_log_days_;
  player->sign_today_ = player->sign_vip_reward_ = 0;
  int month = ThisMonth(game);
  // Stores the new month and compares the old one in a single step. In a new month the sign-ins
  // begin again at row 1.
  if (std::exchange(gifts->month, month) != month) player->sign_num_ = 0;
  game.Show();
  Note(game, Deed::Days);
  TellOnline(game);
});

}  // namespace

// --- What the client asks.

Address getSignInData(int, int num) {
  return signIns.At(num);
}

int getActivityReward(int local_client_id, int day, int act_type, Slots<AddressOf<PlayerReward>, 8> rewards,
                      int& gift_flag) {
  constexpr int boxOfSchedule = 1;
  // For the schedule's boxes the day is the number of the box, and what it may drop is shown
  // instead of a login day.
  if (act_type == boxOfSchedule)
    return FillDrops(Ask(local_client_id, [=](Game& game) { return DropOfBox(game, day); }), rewards);
  Ref<LoginDayRow> row = loginDays.Get(day);
  // The -1 tells an unknown day apart from a day without rewards, which gives 0.
  if (!row) return -1;
  gift_flag =
      Ask(local_client_id, [=](Game& game) -> int { return game.Of<Gifts>()->login_days.Contains(day); });
  // All slots are copied, empty ones too, so a row may have at most the 8 the client provides. The
  // number returned counts only those before the first empty one.
  for (int i = 0; i < std::ssize(row->rewards); ++i) rewards[i] = row->rewards[i];
  return RewardsAt(row->rewards).Count();
}

int getOnlineRewardDataIds(Slots<int, 500> guids) {
  return onlineRewards.FillIds(guids);
}
Address getOnlineRewardData(int guid) {
  return onlineRewards.At(guid);
}

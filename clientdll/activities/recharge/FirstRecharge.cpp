// Gifts for the first recharge, and for small ones on five days.
#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/RechargeRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/activities/recharge/Recharge.h"
#include "clientdll/activities/recharge/SmallRecharges.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Competition.h"
#include "clientdll/raise/Welfare.h"
#include "clientdll/social/mail/Mail.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/recharge/FirstRecharge.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/recharge/FirstRecharge.inc"

using namespace GameClient;

namespace {

// --- The first recharge: the more, the better the gift, until it is taken.

Table<SFirstChargeActivityAward> tiers("first-recharge", {"item_id_"}, {RecordsIn<PlayerReward>("rewards_")});

// The last row that the amount reaches wins, so rows must stand in order of rising charge_amount.
// With tiers at 100, 500 and 1000, an amount of 600 gives the one at 500. Null when not even the
// lowest is reached.
Ref<SFirstChargeActivityAward> TierOf(Game& game) {
  Ref<SFirstChargeActivityAward> reached;
  for (const Ref<SFirstChargeActivityAward>& tier : tiers.GetAll()) {
    if (game.Of<FirstRecharge>()->amount >= tier->charge_amount) reached = tier;
  }
  return reached;
}
int FirstStateOf(Game& game) {
  // Taken is asked first: the amount stays in the record after the gift is fetched, so TierOf
  // would still find a tier.
  return game.Of<FirstRecharge>()->taken ? EFirstChargeStatus_Over
         : TierOf(game)                  ? EFirstChargeStatus_Awarding
                                         : EFirstChargeStatus_Running;
}

void TellFirst(Game& game) {
  auto tier = TierOf(game);
  game.Player()->first_charge_state_ = FirstStateOf(game);
  game.Show();
  // 0 stands for no tier reached yet.
  Raise::handlePlayerFirstChargeData(game.Client(), FirstStateOf(game), tier ? tier->item_id_ : 0);
}

OnRecharge first([](Game& game, int amount) {
  auto record = game.Of<FirstRecharge>();
  if (record->taken) return;
  // Recharges add up until the gift is taken: two of 300 reach a tier at 500 that neither reaches
  // alone. After that the amount no longer changes.
  record->amount += amount;
  TellFirst(game);
});

Verb getFirstChargeData("getFirstChargeData", [](Game& game, Words&) { TellFirst(game); });
Verb getFirstChargeReward("getFirstChargeReward", [](Game& game, Words&) {
  // Awarding implies that TierOf finds a tier, which is why the next line can use it without a
  // test.
  if (FirstStateOf(game) != EFirstChargeStatus_Awarding) Refuse();
  auto rewards = RewardsAt(TierOf(game)->rewards_);
  game.Of<FirstRecharge>()->taken = true;
  game.Player()->first_charge_state_ = EFirstChargeStatus_Over;
  Give(game, rewards);
  game.Show();
  Raise::handlePlayerFirstChargeAward(game.Client(), EFirstChargeStatus_Over, rewards.Count(), rewards);
});
During arrival(Moment::Arrival, &TellFirst);

// --- Small recharges.

Table<SLittleRechargeItem> smallRecharges("small-recharge", {"item_id_"},
                                          {RecordsIn<PlayerReward>("rewards_")});

// Six rows make a round of five days. The last row must have a day_ above this number, for that is
// how StateOf and TellSmallRecharges know it.
int DaysOfRound() {
  return smallRecharges.GetAll().Count() - 1;  // the last row is the reward for all
}
// A round that was brought to its end gives way to the next one on the following day.
void BeginAnew(Game& game) {
  auto round = game.Of<SmallRecharges>();
  // done_on is 0 while a round is still open. On the day it was finished the round stays, so that
  // its rewards still show as taken.
  if (!round->done_on || round->done_on == game.Today()) return;
  round->days = round->paid_on = round->done_on = 0;
  round->taken.Clear();
}
bool PaidToday(Game& game) {
  return game.Of<SmallRecharges>()->paid_on == game.Today();
}
// The day of the round the player is on, which moves on with paid days, not with the calendar.
// With 2 days paid it is 2 if the second was paid today, else 3. After all five it would be 6 on
// the next day, and is held at 5.
int DayNow(Game& game) {
  return std::clamp(game.Of<SmallRecharges>()->days + (PaidToday(game) ? 0 : 1), 1, DaysOfRound());
}

Ref<SConsumeRewardData> StateOf(Game& game, const SLittleRechargeItem& row) {
  auto round = game.Of<SmallRecharges>();
  bool isLast = row.day_ > DaysOfRound();
  auto state = New<SConsumeRewardData>();
  state->item_id_ = row.item_id_;
  state->consume_value_ = row.consume_value_;
  state->day_ = row.day_;
  // Taken goes before Reached, as a taken row still meets its condition. With 3 days paid, the
  // rows of days 1 to 3 are reached, while day 4 and the reward for all stay open; the latter
  // needs the full round.
  state->status_ = round->taken.Contains(row.item_id_)                  ? RewardState::Taken
                   : round->days >= (isLast ? DaysOfRound() : row.day_) ? RewardState::Reached
                                                                        : RewardState::Open;
  return state;
}

// Its page shows only the present day: what wasn't fetched before comes by letter.
void SendMissed(Game& game) {
  for (const Ref<SLittleRechargeItem>& row : smallRecharges.GetAll()) {
    // If day 2 was paid yesterday, the player is now on day 3, and rows 1 and 2 go out if they
    // weren't fetched. The last day of the round and the reward for all are never below DayNow, so
    // they wait on the page until they are fetched.
    if (row->day_ >= DayNow(game) || StateOf(game, *row)->status_ != RewardState::Reached) continue;
    // Marks the row so that it is neither mailed again nor fetched as well, and so that it counts
    // towards a finished round.
    game.Of<SmallRecharges>()->taken.Add(row->item_id_);
    SendMail(game, "運営", "小口チャージの報酬", Str(row->day_, "日目の受け取り忘れの報酬をお届けします。"),
             RewardsAt(row->rewards_));
  }
}

}  // namespace

void TellSmallRecharges(Game& game) {
  // Must come before the states are built, or a round finished earlier would be shown once more.
  BeginAnew(game);
  auto states = List<Ref<SConsumeRewardData>>::New();
  for (const Ref<SLittleRechargeItem>& row : smallRecharges.GetAll()) {
    // The days up to the present one, and the reward for all at any time.
    if (row->day_ <= DayNow(game) || row->day_ > DaysOfRound()) states.Add(StateOf(game, *row));
  }
  auto left = static_cast<std::int64_t>(MidnightOf(game, game.Today() + 1) - game.Now());
  Raise::handleConsumeTotalStatus(game.Client(), ActivityType_PennyCharge, ActivityStatus::IsHeld, left,
                                  states, RechargedToday(game), states.Count());
}

void TakeSmallRecharge(Game& game, int id) {
  Ref<SLittleRechargeItem> row = smallRecharges.Get(id);
  if (!row || StateOf(game, *row)->status_ != RewardState::Reached) Refuse();
  auto round = game.Of<SmallRecharges>();
  round->taken.Add(id);
  // Finished once all rows are taken, the reward for all and those sent by letter included.
  // BeginAnew then waits for another day.
  if (round->taken.Count() == smallRecharges.GetAll().Count()) round->done_on = game.Today();
  Give(game, RewardsAt(row->rewards_));
  // Built after the row was marked, so the client sees it as Taken.
  Raise::handleGetActivityReward(game.Client(), StateOf(game, *row));
}

namespace {

OnRecharge small([](Game& game, int) {
  BeginAnew(game);
  auto round = game.Of<SmallRecharges>();
  // Rows must stand in the order of their days, with day 1 first, since the day serves as index.
  // The row is picked before the count goes up.
  Ref<SLittleRechargeItem> row = smallRecharges.GetAll()[DayNow(game) - 1];
  // At most one day is counted per calendar day. The sum of the day's recharges decides: for a
  // value of 100, two of 60 are enough.
  if (!PaidToday(game) && round->days < DaysOfRound() && RechargedToday(game) >= row->consume_value_) {
    ++round->days;
    round->paid_on = game.Today();
  }
  // Told even if no day was added, because the day's sum is part of the message.
  TellSmallRecharges(game);
});
During tellSmall(Moment::Arrival, &TellSmallRecharges);
During firstRechargeDay(Moment::NewDay, &SendMissed);
During tellNewDay(Moment::NewProgram, &TellSmallRecharges);  // when the day's recharges are counted anew

}  // namespace

// --- What the client asks.

int getFirstChargeRewardActivityItemIds(Slots<int, 512> guids) {
  return tiers.FillIds(guids);
}
Address getFirstChargeRewardActivityItemItem(int guid) {
  return tiers.At(guid);
}
Address getLittleRechargeItem(int guid) {
  return smallRecharges.At(guid);
}

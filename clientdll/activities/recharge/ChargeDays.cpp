// Rewards for the days of a month with a recharge.
#include <map>

#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/RechargeRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/activities/recharge/Offers.h"
#include "clientdll/activities/recharge/Recharge.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Welfare.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/recharge/ChargeDays.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/recharge/ChargeDays.inc"

using namespace GameClient;

namespace {

// Counts the days of a month on which the player recharged and rewards certain numbers of them. A
// recharge adds at most one day to the count in Offers, the client is told which rows are reached,
// and a command hands out the rewards of one row. When a new month is noticed, rewards that were
// reached but not fetched are sent on, and only then does the count start again.
Table<ChargeSignRow> chargeSigns("charge-days", {"days"}, {RecordsIn<PlayerReward>("rewards")});

void TellChargeDays(Game& game) {
  auto offers = game.Of<Offers>();
  auto states = List<Ref<SChargeSignRewardState>>::New();
  for (const Ref<ChargeSignRow>& row : chargeSigns.GetAll()) {
    // Rows not yet reached are left out of the message. With rows for 3, 5 and 7 days, 5 days
    // counted and 3 taken, the client gets 3 as Taken and 5 as Waits, and nothing about 7.
    if (row->days > offers->charge_days) continue;
    auto state = New<SChargeSignRewardState>();
    state->days_ = row->days;
    state->state_ = offers->charge_taken.Contains(row->days) ? ChargeDay::Taken : ChargeDay::Waits;
    states.Add(state);
  }
  Raise::handleChargeSignStatus(game.Client(), IsHeld(game, ActivityType_ChargeSign), offers->charge_days,
                                offers->charged_on == game.Today(), states, states.Count());
}
Verb chargeSignStatus("chargeSignStatus", [](Game& game, Words&) { TellChargeDays(game); });
Verb chargeSignReward("chargeSignReward", [](Game& game, Words& words) {
  Ref<ChargeSignRow> row = chargeSigns.Get(words.Int());
  auto offers = game.Of<Offers>();
  // The missing row is tested first, since the other tests read it. What follows relies on Refuse
  // ending the command.
  if (!row || row->days > offers->charge_days || offers->charge_taken.Contains(row->days)) Refuse();
  offers->charge_taken.Add(row->days);
  auto rewards = RewardsAt(row->rewards);
  Give(game, rewards);
  Raise::handleChargeSignReward(game.Client(), row->days, ActivityResult::Done, rewards, rewards.Count());
});
OnRecharge countDay([](Game& game, int) {
  auto offers = game.Of<Offers>();
  // Notes today and compares it with the day noted before, in one step. A second recharge on the
  // same day ends here, with nothing new to tell.
  if (std::exchange(offers->charged_on, game.Today()) == game.Today()) return;
  ++offers->charge_days;
  TellChargeDays(game);
});

During chargeDaysDay(Moment::NewDay, [](Game& game) {
  auto offers = game.Of<Offers>();
  int month = ThisMonth(game), counted = std::exchange(offers->charge_month, month);
  // 0 means that no month was noted yet: the present one is then stored and the count stays as it
  // is. Otherwise only a change of month goes on.
  if (counted == month || !counted) return;
  auto forgotten = List<Ref<PlayerReward>>::New();
  for (const Ref<ChargeSignRow>& row : chargeSigns.GetAll()) {
    // The same rows that TellChargeDays shows as Waits. They must be gathered before the count and
    // the list of taken rows are cleared below, as both decide here.
    if (row->days <= offers->charge_days && !offers->charge_taken.Contains(row->days))
      forgotten.AddRange(RewardsAt(row->rewards));
  }
  SendForgotten(game, ActivityType_ChargeSign, forgotten);
  offers->charge_days = 0;
  offers->charge_taken.Clear();
});
During chargeDaysStart(Moment::NewProgram, &TellChargeDays);

}  // namespace

// The same in each month.
Address getSChargeSignData(int month, int days) {
  static auto* rows = new std::map<int, Address>;
  Ref<ChargeSignRow> row = chargeSigns.Get(days);
  // Tested before the map is touched, so an unknown number of days leaves no entry behind.
  if (!row) return 0;
  // A new key starts with address 0, which means not built yet. The reference lets the return
  // below store the address in the map, so later calls get the same record.
  Address& address = (*rows)[days];
  if (address) return address;
  auto data = New<SChargeSignData>();
  data->sign_num_ = row->days;
  data->month_idx_ = month;
  data->jumpSys_ = "ELimitSystemType_Charge";
  data->theme_ = row->theme;
  data->rewards_ = row->rewards;
  return address = Keep(data);
}

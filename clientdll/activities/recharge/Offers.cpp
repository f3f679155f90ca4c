// The daily discount, rewards for days with a recharge, and the senior chest.
#include <map>

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/RechargeRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Raise.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/activities/recharge/Recharge.h"
#include "clientdll/items/bag/Goods.h"
#include "engine/base/DateTime.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/recharge/Offers.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/recharge/Offers.inc"

using namespace GameClient;

namespace {

DateTime DateOf(Game& game) {
  return DateTime::FromUnix(game.Now() + game.SecondsAhead());
}

// --- The daily discount: two packs for each weekday.

Table<SDailyDiscountDayItem> discountDays("discount-days", {"day_index_"});
Table<SDailyDiscountDetailItem> packs("discount-packs", {"item_id_"}, {RecordsIn<PlayerReward>("rewards_")});

int Weekday(Game& game) {
  constexpr int mondayOf1970 = 4, week = 7;
  return (game.Today() - mondayOf1970) % week + 1;
}
Ref<SDailyDiscountDetailItem> PackOf(Game& game, bool vip) {
  Ref<SDailyDiscountDayItem> day = discountDays.Get(Weekday(game));
  return packs.Get(vip ? day->vip_item_index_ : day->normal_item_index_);
}
int BoughtOf(Game& game, int pack) {
  return game.Of<Offers>()->packs.FindAll([=](int bought) { return bought == pack; }).Count();
}

void TellDiscount(Game& game) {
  auto normal = PackOf(game, false), vip = PackOf(game, true);
  auto left = static_cast<std::int64_t>(MidnightOf(game, game.Today() + 1) - game.Now());
  Raise::handleDailyDiscountTotalStatus(game.Client(), 1, left, Weekday(game), normal->buy_times_,
                                        BoughtOf(game, normal->item_id_), vip->buy_times_,
                                        BoughtOf(game, vip->item_id_));
}
Verb dailyDiscountTotalStatus("dailyDiscountTotalStatus", [](Game& game, Words&) { TellDiscount(game); });
During tellDiscount(Moment::Arrival, &TellDiscount);

Verb dailyDiscountBuyItem("dailyDiscountBuyItem", [](Game& game, Words& words) {
  bool vip = words.Int() == 1;
  auto pack = PackOf(game, vip);
  if (game.Player()->player_vip_level_ < pack->vip_level_condition_) Refuse();
  if (BoughtOf(game, pack->item_id_) >= pack->buy_times_) Refuse();
  Charge(game, {{ECostType_Money, 0, pack->new_price_}});
  game.Of<Offers>()->packs.Add(pack->item_id_);
  Give(game, RewardsAt(pack->rewards_));
  Raise::handleBuyDailyDiscountItem(game.Client(), vip, 1);
});

// --- Days of the month with a recharge.

Table<ChargeSignRow> chargeSigns("charge-days", {"days"}, {RecordsIn<PlayerReward>("rewards")});

void TellChargeDays(Game& game) {
  auto offers = game.Of<Offers>();
  auto states = List<Ref<SChargeSignRewardState>>::New();
  for (const Ref<ChargeSignRow>& row : chargeSigns.GetAll()) {
    if (row->days > offers->charge_days) continue;
    auto state = New<SChargeSignRewardState>();
    state->days_ = row->days;
    state->state_ = offers->charge_taken.Contains(row->days);
    states.Add(state);
  }
  Raise::handleChargeSignStatus(game.Client(), IsHeld(game, ActivityType_ChargeSign), offers->charge_days,
                                offers->charged_on == game.Today(), states, states.Count());
}
Verb chargeSignStatus("chargeSignStatus", [](Game& game, Words&) { TellChargeDays(game); });
Verb chargeSignReward("chargeSignReward", [](Game& game, Words& words) {
  Ref<ChargeSignRow> row = chargeSigns.Get(words.Int());
  auto offers = game.Of<Offers>();
  if (!row || row->days > offers->charge_days || offers->charge_taken.Contains(row->days)) Refuse();
  offers->charge_taken.Add(row->days);
  auto rewards = RewardsAt(row->rewards);
  Give(game, rewards);
  Raise::handleChargeSignReward(game.Client(), row->days, 1, rewards, rewards.Count());
});
OnRecharge countDay([](Game& game, int) {
  auto offers = game.Of<Offers>();
  if (std::exchange(offers->charged_on, game.Today()) == game.Today()) return;
  ++offers->charge_days;
  TellChargeDays(game);
});

// --- The senior chest. Higher VIP levels may open it more often.

Table<SSeniorChestCostItem> chestCosts("senior-chest", {"id_"});
Table<SSeniorChestItem> chestItems("senior-chest-items", {"id_"});

constexpr int openings = 5, openingsOfVips = 10;

int OpeningsOf(Game& game) {
  return game.Player()->player_vip_level_ >= chestCosts.GetAll()[0]->base_buy_count_ ? openingsOfVips
                                                                                     : openings;
}
void TellChest(Game& game) {
  bool isHeld = IsHeld(game, ActivityType_SeniorChest);
  double left = isHeld ? RunOf(game, ActivityType_SeniorChest).end - game.Now() : 0;
  int most = OpeningsOf(game);
  Raise::handleSeniorChestData(game.Client(), chestCosts.GetAll()[0]->id_,
                               std::max(most - game.Of<Offers>()->chests, 0), static_cast<std::int64_t>(left),
                               most);
}
Verb getSeniorChestData("getSeniorChestData", [](Game& game, Words&) { TellChest(game); });
Verb buySeniorChest("buySeniorChest", [](Game& game, Words&) {
  auto offers = game.Of<Offers>();
  auto cost = chestCosts.GetAll()[0];
  if (!IsHeld(game, ActivityType_SeniorChest) || offers->chests >= OpeningsOf(game)) Refuse();
  Charge(game, {{cost->cost_type_, 0, static_cast<double>(cost->cost_count_)}});
  ++offers->chests;
  auto items = chestItems.GetAll();
  auto item = items[RandomInt(0, items.Count())];
  auto rewards = List<Ref<PlayerReward>>{
      RewardOf({item->item_type_, item->item_id_, static_cast<double>(item->item_count_)})};
  Give(game, rewards);
  Note(game, Deed::Chest);
  Raise::handleSeniorChestRequest(game.Client(), 0, rewards.Count(), rewards);
});

During newDay(Moment::NewDay, [](Game& game) {
  auto offers = game.Of<Offers>();
  offers->packs.Clear();
  offers->chests = 0;
  if (std::exchange(offers->month, DateOf(game).Month()) != offers->month) {
    auto forgotten = List<Ref<PlayerReward>>::New();
    for (const Ref<ChargeSignRow>& row : chargeSigns.GetAll()) {
      if (row->days <= offers->charge_days && !offers->charge_taken.Contains(row->days))
        forgotten.AddRange(RewardsAt(row->rewards));
    }
    SendForgotten(game, ActivityType_ChargeSign, forgotten);
    offers->charge_days = 0;
    offers->charge_taken.Clear();
  }
  TellDiscount(game);
  TellChest(game);
});
During newProgram(Moment::NewProgram, &TellChargeDays);

}  // namespace

// --- What the client asks.

int getSDailyDiscountDayItemIds(Slots<int, 500> guids) {
  return discountDays.FillIds(guids);
}
Address getSDailyDiscountDayItem(int guid) {
  return discountDays.At(guid);
}
int getSDailyDiscountDetailItemIds(Slots<int, 500> guids) {
  return packs.FillIds(guids);
}
Address getSDailyDiscountDetailItem(int guid) {
  return packs.At(guid);
}

// The same in each month.
Address getSChargeSignData(int month, int days) {
  static auto* rows = new std::map<int, Address>;
  Ref<ChargeSignRow> row = chargeSigns.Get(days);
  if (!row) return 0;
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

int getSeniorChestCostDataIds(Slots<int, 500> guids) {
  return chestCosts.FillIds(guids);
}
Address getSeniorChestCostData(int guid) {
  return chestCosts.At(guid);
}
int getSeniorChestItemIds(Slots<int, 500> guids) {
  return chestItems.FillIds(guids);
}
Address getSeniorChestItem(int guid) {
  return chestItems.At(guid);
}

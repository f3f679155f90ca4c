// The recharge store and the packs for VIPs.
#include "abi/ActivityResults.h"
#include "abi/ItemEnums.h"
#include "abi/RechargeRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Tables.h"
#include "clientdll/Vip.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/activities/recharge/Recharge.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Activity.h"
#include "clientdll/raise/Login.h"
#include "clientdll/raise/Welfare.h"
#include "clientdll/tools/GmCommands.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/recharge/Recharge.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/recharge/Recharge.inc"

using namespace GameClient;

namespace {

Table<ProductRow> products("recharge", {"guid_"});
Table<VipPackRow> vipPacks("vip-packs", {"level"}, {RecordsIn<PlayerReward>("items")});

// A function-local static exists from its first use, so OnRecharge objects in other source files
// can register while globals are still being set up, in whatever order. The vector is never
// deleted, so it also outlasts them at exit.
std::vector<void (*)(Game&, int)>& Followers() {
  static auto* followers = new std::vector<void (*)(Game&, int)>;
  return *followers;
}

// --- Packs of diamonds.

// A pack today, a month card while the last one goes on.
bool IsTaken(Game& game, const ProductRow& row) {
  return row.card ? MonthCardEnd(game, row.card) > game.Now()
                  : game.Of<Recharges>()->bought_today.Contains(row.guid_);
}
// Asked both when an order is opened and when it is delivered: two orders for the same pack may be
// open at once, and the second must fail after the first was delivered.
void CheckAvailable(Game& game, const ProductRow& row) {
  if (IsTaken(game, row)) {
    Refuse(row.card ? "今の月札が終わると、また受け取れます"
                    : "今日はもう受け取りました。明日また来てください");
  }
}

void TellTaken(Game& game) {
  auto rows = products.GetAll();
  // The count goes first, then one status for each row, then the end. A status names its row by
  // money_, not by guid_.
  Raise::handleBeginVipWelfareDataStatus(game.Client(), rows.Count());
  for (const Ref<ProductRow>& row : rows)
    Raise::handleVipWelfareDataStatus(game.Client(), row->money_, IsTaken(game, *row));
  Raise::handleEndVipWelfareDataStatus(game.Client());
}

void Deliver(Game& game, const ProductRow& row) {
  auto recharges = game.Of<Recharges>();
  // Must be read before the pack is added to bought, or the first purchase would never be seen as
  // one. With money_ 30 and money_first_ 30 the first purchase gives 60, later ones 30. The extra
  // goes only into the reward: totals, VIP experience and followers count the plain 30.
  bool isFirst = !recharges->bought.Contains(row.guid_);
  if (isFirst) recharges->bought.Add(row.guid_);
  recharges->bought_today.Add(row.guid_);
  // Has to be raised before the followers run, because they may ask RechargedToday and expect this
  // purchase to be in it.
  recharges->today += row.money_;
  game.Player()->charge_total_money_ += row.money_;
  Give(game, {ERewardType_Money, 0, static_cast<double>(row.money_ + (isFirst ? row.money_first_ : 0))});
  AddVipExp(game, row.money_);
  // The card begins before TellTaken below, which reads the card's end to report the row as taken.
  if (row.card) BeginMonthCard(game, row.card);
  Note(game, Deed::Recharge, 0, row.money_);
  for (auto follower : Followers()) follower(game, row.money_);
  Raise::handleSendVipWelfareSingleStatus(game.Client(), row.money_, ActivityResult::Done);
  TellTaken(game);
  Raise::handleBuyRechargeItemOk(game.Client());
}

During storeArrival(Moment::Arrival, &TellTaken);
Verb vipExtraMoneyStatus("vipExtraMoneyStatus", [](Game& game, Words&) { TellTaken(game); });

// An order's key, with which the store hands it over.
Verb playerPayGenkey("playerPayGenkey", [](Game& game, Words& words) {
  Ref<ProductRow> row = products.Get(words.Int());
  if (!row) Refuse();
  CheckAvailable(game, *row);
  auto recharges = game.Of<Recharges>();
  auto order = New<PayOrder>();
  // The counter is not reset with the day, so a player's keys stay distinct even among orders of
  // one day.
  order->key = Str("order-", game.Today(), "-", ++recharges->keys);
  order->product = row->guid_;
  recharges->open.Add(order);
  Raise::handlePayGenKey(game.Client(), order->key);
});

Verb deliverOrder("deliverOrder", [](Game& game, Words& words) {
  Text key = words.Word(), product = words.Word();
  auto open = game.Of<Recharges>()->open;
  auto order = open.Find([&](const Ref<PayOrder>& order) { return order->key == key; });
  Ref<ProductRow> row = order ? products.Get(order->product) : nullptr;
  // An unknown key leaves the row null and is refused here. A known one must also come with one of
  // the two pay ids of the product it was opened for.
  if (!row || !(row->pay_id_ == product || row->qelo_pay_id_ == product)) Refuse();
  // Removed before the pack is given, so one key delivers only once.
  open.Remove(order);
  CheckAvailable(game, *row);
  Deliver(game, *row);
});

// "gm rechargemoney 30" takes what brings so many diamonds, "gm buyrechargeitem 3" what has that number.
GmCommand rechargeMoney("rechargemoney", [](Game& game, Words& words) {
  int money = words.Int();
  // Neither this command nor the next calls CheckAvailable, so the same pack can be given several
  // times a day.
  Ref<ProductRow> row = products.GetAll().Find([=](auto& row) { return row->money_ == money; });
  if (!row) Refuse();
  Deliver(game, *row);
});
GmCommand buyRechargeItem("buyrechargeitem", [](Game& game, Words& words) {
  Ref<ProductRow> row = products.Get(words.Int());
  if (!row) Refuse();
  Deliver(game, *row);
});

// --- Packs for VIPs, one of each level.

Verb vipExtraShopStatus("vipExtraShopStatus", [](Game& game, Words&) {
  auto rows = vipPacks.GetAll();
  auto bought = game.Of<Recharges>()->vip_packs;
  Raise::handleBeginVipShopDataStatus(game.Client(), rows.Count());
  for (const Ref<VipPackRow>& row : rows)
    Raise::handleVipShopDataStatus(game.Client(), row->level, bought.Contains(row->level));
  Raise::handleEndVipShopDataStatus(game.Client());
});

Verb requestBuyVIPShopItem("requestBuyVIPShopItem", [](Game& game, Words& words) {
  Ref<VipPackRow> row = vipPacks.Get(words.Int());
  auto bought = game.Of<Recharges>()->vip_packs;
  // The row is tested first, as the other conditions read it. Levels in vip_packs are not cleared
  // on a new day, so each pack is sold once for good.
  if (!row || bought.Contains(row->level) || game.Player()->player_vip_level_ < row->level) Refuse();
  Charge(game, {{ECostType_Money, 0, static_cast<double>(row->price)}});
  bought.Add(row->level);
  Give(game, RewardsAt(row->items));
  Raise::handleSendVipShopSingleStatus(game.Client(), row->level, ActivityResult::Done);
});

// Clearing the open orders means that a key from yesterday is refused by deliverOrder. The list of
// packs ever bought stays, and with it the rule for the first bonus. TellTaken comes last to
// report the cleared state.
During storeDay(Moment::NewDay, [](Game& game) {
  auto recharges = game.Of<Recharges>();
  recharges->bought_today.Clear();
  recharges->open.Clear();
  recharges->today = 0;
  TellTaken(game);
});

}  // namespace

// Followers are called by Deliver in the order of their registration, with the diamonds of the
// pack without its first bonus.
OnRecharge::OnRecharge(void (*then)(Game& game, int amount)) {
  Followers().push_back(then);
}

int RechargedToday(Game& game) {
  return game.Of<Recharges>()->today;
}

// --- What the client asks.

int getRechargeItems(Slots<int, 32> items) {
  return products.FillIds(items);
}
Address getRechargeData(int guid) {
  return products.At(guid);
}
// Looks at the packs ever bought, not at today's, so the answer stays 0 after a new day.
int getRechargeItemHadBuy(int local_client_id, int guid) {  // 0: it was
  return Ask(local_client_id,
             [=](Game& game) { return game.Of<Recharges>()->bought.Contains(guid) ? 0 : 1; });
}

int getVipShopItemGroupCount() {
  return vipPacks.GetAll().Count();
}
// The index is a position in the table, not a VIP level. The returned number of rewards is the
// bound for item_index in getVipShopItemInfo.
int getVipShopItemGroupInfo(int group_index, int& vip_level, float& original_price, float& present_price,
                            int& limit_times) {
  Ref<VipPackRow> row = vipPacks.GetAll()[group_index];
  vip_level = row->level;
  original_price = static_cast<float>(row->old_price);
  present_price = static_cast<float>(row->price);
  limit_times = 1;
  return RewardsAt(row->items).Count();
}
int getVipShopItemInfo(int group_index, int item_index, int& item_type, int& item_id, int& item_count) {
  Ref<PlayerReward> item = RewardsAt(vipPacks.GetAll()[group_index]->items)[item_index];
  item_type = item->reward_type_;
  item_id = item->reward_id_;
  item_count = static_cast<int>(item->reward_count_);
  return 1;
}

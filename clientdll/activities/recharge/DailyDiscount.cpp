// The daily discount: two packs for each weekday.
#include "abi/ActivityResults.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/RechargeRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/activities/recharge/Offers.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Welfare.h"

using namespace GameClient;

namespace {

// Offers a normal and a VIP pack that change with the weekday, each for a limited number of
// purchases. The weekday picks a day row, which names the two packs by their ids. Purchases are
// kept in the packs list of Offers, and both the status message and the limit count them there. A
// new day empties the list and tells the client of the new packs.
Table<SDailyDiscountDayItem> discountDays("discount-days", {"day_index_"});
Table<SDailyDiscountDetailItem> discountPacks("discount-packs", {"item_id_"},
                                              {RecordsIn<PlayerReward>("rewards_")});

int Weekday(Game& game) {
  // Day 0, the first of January 1970, was a Thursday, so day 4 was the first Monday. Monday gives
  // 1 and Sunday 7: day 10 is 6 % 7 + 1 = 7, and day 11 is 1 again.
  constexpr int mondayOf1970 = 4, week = 7;
  return (game.Today() - mondayOf1970) % week + 1;
}
// Needs a day row for each number from 1 to 7, and a pack for both ids in it.
Ref<SDailyDiscountDetailItem> PackOf(Game& game, bool vip) {
  Ref<SDailyDiscountDayItem> day = discountDays.Get(Weekday(game));
  return discountPacks.Get(vip ? day->vip_item_index_ : day->normal_item_index_);
}
// The list holds one entry for each purchase, so a pack bought twice stands in it twice.
int BoughtOf(Game& game, int pack) {
  return game.Of<Offers>()->packs.FindAll([=](int bought) { return bought == pack; }).Count();
}

void TellDiscount(Game& game) {
  auto normal = PackOf(game, false), vip = PackOf(game, true);
  // Seconds until the next midnight, when the packs change: 7200 at ten in the evening.
  auto left = static_cast<std::int64_t>(MidnightOf(game, game.Today() + 1) - game.Now());
  Raise::handleDailyDiscountTotalStatus(game.Client(), 1, left, Weekday(game), normal->buy_times_,
                                        BoughtOf(game, normal->item_id_), vip->buy_times_,
                                        BoughtOf(game, vip->item_id_));
}
Verb dailyDiscountTotalStatus("dailyDiscountTotalStatus", [](Game& game, Words&) { TellDiscount(game); });
During tellDiscount(Moment::Arrival, &TellDiscount);

Verb dailyDiscountBuyItem("dailyDiscountBuyItem", [](Game& game, Words& words) {
  // 1 asks for the VIP pack, any other number for the normal one.
  bool vip = words.Int() == 1;
  auto pack = PackOf(game, vip);
  if (game.Player()->player_vip_level_ < pack->vip_level_condition_) Refuse();
  // With buy_times_ at 2, one earlier purchase passes and two are refused.
  if (BoughtOf(game, pack->item_id_) >= pack->buy_times_) Refuse();
  // Paid before the purchase is noted and the goods are given, so a charge that ends the command
  // leaves neither behind.
  Charge(game, {{ECostType_Money, 0, pack->new_price_}});
  game.Of<Offers>()->packs.Add(pack->item_id_);
  Give(game, RewardsAt(pack->rewards_));
  Raise::handleBuyDailyDiscountItem(game.Client(), vip, ActivityResult::Done);
});

During discountDay(Moment::NewDay, [](Game& game) {
  // Cleared before telling, or the message would still count yesterday's purchases of a pack that
  // is offered again today.
  game.Of<Offers>()->packs.Clear();
  TellDiscount(game);
});

}  // namespace

int getSDailyDiscountDayItemIds(Slots<int, 500> guids) {
  return discountDays.FillIds(guids);
}
Address getSDailyDiscountDayItem(int guid) {
  return discountDays.At(guid);
}
Address getSDailyDiscountDetailItem(int guid) {
  return discountPacks.At(guid);
}

/*
 * Works out what a purchase costs under the time-limited discounts and counts how many of each
 * kind were taken today. Discounted leaves the count alone, while TakeDiscount raises it and tells
 * the client, so a purchase needs both, in that order. The counts go back to zero on a new day,
 * before the new program sends them again.
 */
#include "clientdll/activities/discounts/Discounts.h"

#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "abi/RechargeRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/quests/Daily.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/discounts/Discounts.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/discounts/Discounts.inc"

using namespace GameClient;

namespace {

Table<STimeLimitDiscount> discounts("time-limit-discounts", {"id_"});

void TellStatus(Game& game) {
  std::vector<int> ids;
  for (const Ref<STimeLimitDiscount>& row : discounts.GetAll()) ids.push_back(row->id_);
  Run run = RunOf(game, ActivityType_TimeLimitDiscount);
  bool isHeld = IsHeld(game, ActivityType_TimeLimitDiscount);
  // Time left counts only while it is held; otherwise begin and end may be those of the next run.
  auto left = static_cast<std::int64_t>(isHeld ? run.end - game.Now() : 0);
  SendMessage(game, MessageCode::Discounts, static_cast<int>(isHeld), static_cast<std::int64_t>(run.begin),
              static_cast<std::int64_t>(run.end), left, ids);
}
Verb getState("getTimeLimitDiscountState", [](Game& game, Words&) { TellStatus(game); });
Verb getData("getTimeLimitDiscountData", [](Game& game, Words&) { TellDiscountsUsed(game); });
During newProgram(Moment::NewProgram, [](Game& game) {
  TellStatus(game);
  TellDiscountsUsed(game);  // a new day begins them anew
});
During newDay(Moment::NewDay, [](Game& game) { game.Of<DiscountsTaken>()->today.fill(0); });

}  // namespace

// By their ETimeLimitDiscountType. Purchases of coins and stamina are counted elsewhere.
void TellDiscountsUsed(Game& game) {
  auto& taken = game.Of<DiscountsTaken>()->today;
  std::vector<int> uses(taken.begin(), taken.end());
  // These two slots are overwritten in the copy only; the stored counts stay as they are.
  uses[ETimeLimitDiscountType_BuyCoin] = TimesBought(game, EBuyCurrencyType_Coin);
  uses[ETimeLimitDiscountType_BuyPlayPoint] = TimesBought(game, EBuyCurrencyType_PlayPoint);
  SendMessage(game, MessageCode::DiscountUses, uses);
}

double Discounted(Game& game, ETimeLimitDiscountType what, double price) {
  // The product is rounded to float before it is cut: 10 * 0.9f gives 9, while in double it would
  // be 8.9999998 and end as 8.
  return std::trunc(static_cast<float>(price) *
                    DiscountOn(game, what, game.Of<DiscountsTaken>()->today[what]));
}
void TakeDiscount(Game& game, ETimeLimitDiscountType what) {
  if (!IsHeld(game, ActivityType_TimeLimitDiscount)) return;
  ++game.Of<DiscountsTaken>()->today[what];
  TellDiscountsUsed(game);
}

float DiscountOn(Game& game, ETimeLimitDiscountType what, int bought) {
  if (!IsHeld(game, ActivityType_TimeLimitDiscount)) return 1;
  for (const Ref<STimeLimitDiscount>& row : discounts.GetAll()) {
    // The first row in table order with room left wins. With rows for 2 and 5 purchases, the
    // second purchase (bought 1) takes the first row, the third (bought 2) the next, and the sixth
    // pays in full.
    if (row->type_ == what && bought < row->times_) return row->discount_;
  }
  return 1;
}

int getTimeLimitDiscountDatas(Slots<AddressOf<STimeLimitDiscount>, 500> datas) {
  return discounts.Fill(datas);
}

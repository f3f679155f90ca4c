/*
 * Keeps two lists of numbers for the day, one for things done and one for things bought, and
 * clears both when a new day begins. Each purchase goes through Buy, which checks the privilege,
 * takes the price for the present count and then raises that count, so the next one may cost more.
 * The coin and stamina commands call Buy first and hand out the goods afterwards. The functions at
 * the end answer the client from the same counts and prices, without changing them.
 */
#include "clientdll/activities/quests/Daily.h"

#include <cmath>
#include <map>

#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Vip.h"
#include "clientdll/activities/discounts/Discounts.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/activities/returning/Returning.h"
#include "clientdll/family/warehouse/FamilyStore.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/minigames/slots/SlotMachine.h"
#include "clientdll/raise/Competition.h"
#include "clientdll/raise/Player.h"
#include "engine/base/Numbers.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/quests/Daily.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/quests/Daily.inc"

using namespace GameClient;

namespace {

// What may be bought: the privilege that says how often, the price of the first time, and what each further
// time costs more, up to a limit.
struct Offer {
  int privilege;
  int price, more, most;
};
// A step of 0 with the limit equal to the price makes a fixed price, as for mine food. A type that
// is not listed has an allowance of 0 and cannot be bought.
const std::map<int, Offer> offers = {
    {EBuyCurrencyType_Coin, {EVipFuncType_BuyCoinTime, 10, 2, 100}},
    {EBuyCurrencyType_PlayPoint, {EVipFuncType_BuyPointTime, 50, 25, 300}},
    {EBuyCurrencyType_DungeonTime, {EVipFuncType_HardTime, 50, 50, 400}},
    {EBuyCurrencyType_SkillPoint, {EVipFuncType_BuyPointTime, 50, 25, 300}},
    {EBuyCurrencyType_MineFood, {EVipFuncType_BuyMineFoodTime, 30, 0, 30}},
    {EBuyCurrencyType_ChallegeTime, {EVipFuncType_ChallengeTicNum, 50, 0, 50}},
    {EBuyCurrenCyType_HuLaoRebornTime, {EVipFuncType_HuLaoRebornTime, 20, 10, 100}},
};
constexpr int coinsForLevel = 500, coinsAtLeast = 10'000;

int Find(const List<Ref<DailyCount>>& counts, int id) {
  Ref<DailyCount> count = counts.Find([=](const Ref<DailyCount>& count) { return count->id == id; });
  return count ? count->count : 0;
}

// Creates the entry on first use, which fits Find's answer of 0 for a missing one. The result
// stops at zero: 2 changed by -5 gives 0.
int Change(const List<Ref<DailyCount>>& counts, int id, int by) {
  Ref<DailyCount> count = counts.Find([=](const Ref<DailyCount>& count) { return count->id == id; });
  if (!count) {
    count = New<DailyCount>();
    count->id = id;
    counts.Add(count);
  }
  return count->count = std::max(count->count + by, 0);
}

// A purchase for a stage counts for that stage alone.
int KeyOf(int type, int stage) {
  // Stages and types share one list of purchases, so their numbers must not overlap.
  return stage ? stage : type;
}

int Allowed(Game& game, int type) {
  auto offer = offers.find(type);
  if (offer == offers.end()) return 0;
  return static_cast<int>(Privilege(game, offer->second.privilege));
}

// The time counts from 0. Coins cost 10, then 12, then 14, and from time 45 on the full 100, since
// 10 + 2 * 45 reaches the limit.
int PriceOf(int type, int time) {
  auto offer = offers.find(type);
  return offer == offers.end()
             ? 0
             : std::min(offer->second.price + offer->second.more * time, offer->second.most);
}

// At level 20 this gives 10,000 + 500 * 20 = 20,000 coins.
int CoinsOf(Game& game) {
  return coinsAtLeast + coinsForLevel * game.Player()->player_level_;
}

float DiscountOf(Game& game, int type, int times) {
  if (type == EBuyCurrencyType_Coin) return DiscountOn(game, ETimeLimitDiscountType_BuyCoin, times);
  // Challenges are sold with the discount on stamina, while that has some left.
  if (type == EBuyCurrencyType_PlayPoint || type == EBuyCurrencyType_DungeonTime) {
    // Both types go by the number of stamina purchases, so the count passed in plays no part here.
    return DiscountOn(game, ETimeLimitDiscountType_BuyPlayPoint,
                      TimesBought(game, EBuyCurrencyType_PlayPoint));
  }
  return 1;
}

// As the client's windows show it, rounded in the same order.
double Cost(Game& game, int type, int times) {
  int price = PriceOf(type, times);
  // Whole numbers are halved before the discount: 75 becomes 37, and at a rate of 0.5 the floor
  // below makes it 18.
  if (type == EBuyCurrencyType_PlayPoint && IsBackAfterLong(game)) price /= 2;
  return std::floor(static_cast<float>(price) * DiscountOf(game, type, times));
}

int TimesAtOnce() {
  return static_cast<int>(getGlobalVar("GV_BuyCoinSerialTime"));
}

// Now and then a purchase brings many times as much.
int Luck() {
  int chance = RandomInt(0, 100);
  // The limits add up from the rarest: a draw of 1 gives ten times, 5 gives five times, 6 gives
  // three times, and 30 or more gives the plain amount.
  return chance < 2 ? 10 : chance < 6 ? 5 : chance < 14 ? 3 : chance < 30 ? 2 : 1;
}

// As often as the money lasts, where it is asked for more than once.
Verb buyCoin("buyCoin", [](Game& game, Words& words) {
  int times = words.Int() ? TimesAtOnce() : 1;
  // The whole set must fit into what is left for today; with 7 left, a set of 10 is refused and
  // not shortened.
  if (TimesBought(game, EBuyCurrencyType_Coin) + times > Allowed(game, EBuyCurrencyType_Coin)) Refuse();
  std::vector<int> coinsAndLuck;
  int cost = 0;
  for (int i = 0; i < times; ++i) {
    // Read before Buy raises the count, so that it is the same price that Buy charges.
    double price = Cost(game, EBuyCurrencyType_Coin, TimesBought(game, EBuyCurrencyType_Coin));
    // The first purchase is left to Buy and its Charge. Later ones are tested here, so that
    // running out of money ends the set and keeps what was bought.
    if (i && !CanPay(game, {{ECostType_Money, 0, price}})) break;
    Buy(game, EBuyCurrencyType_Coin);
    cost += static_cast<int>(price);
    int luck = Luck();
    Give(game, {ERewardType_Coin, 0, static_cast<double>(CoinsOf(game)) * luck});
    coinsAndLuck.insert(coinsAndLuck.end(), {CoinsOf(game) * luck, luck});
  }
  // Two figures belong to each purchase, the coins and the luck. The loop must have run at least
  // once, or the division below has nothing to divide by.
  int figures = static_cast<int>(coinsAndLuck.size());
  // The client is told the average price: three purchases at 10, 12 and 14 make 6 figures and 36 /
  // 3 = 12.
  Raise::handleTrueCoinReward(game.Client(), figures, cost / (figures / 2), coinsAndLuck);
  Note(game, Deed::Coins, 0, figures / 2);
  Reach(game, Deed::Spending, cost);  // one touch paid it all
});

Verb buyPlayerPoint("buyPlayerPoint", [](Game& game, Words&) {
  // Buy leaves the command when the day's limit is reached, so nothing below is given then.
  Buy(game, EBuyCurrencyType_PlayPoint);
  Give(game, {ERewardType_PlayPoint, 0, getGlobalVar("GV_BuyPlayPointIncrease")});
  Raise::handleUpdateBuyPlayPointTime(game.Client(), TimesBought(game, EBuyCurrencyType_PlayPoint));
});

During dailyTasksDay(Moment::NewDay, [](Game& game) {
  game.Of<DailyCounts>()->counts.Clear();
  game.Of<DailyCounts>()->purchases.Clear();
  Raise::handleResetDailyCounter(game.Client());
});

}  // namespace

int DailyCountOf(Game& game, int id) {
  return Find(game.Of<DailyCounts>()->counts, id);
}

void AddDailyCount(Game& game, int id, int by) {
  int count = Change(game.Of<DailyCounts>()->counts, id, by);
  Raise::handleDailyCount(game.Client(), id, static_cast<std::uint8_t>(count));
}

int TimesBought(Game& game, int type, int stage) {
  return Find(game.Of<DailyCounts>()->purchases, KeyOf(type, stage));
}

void Buy(Game& game, int type, int stage) {
  int times = TimesBought(game, type, stage);
  if (times >= Allowed(game, type)) Refuse("今日はもう購入できません");
  // The price depends on the count before this purchase, so it must be taken before Change.
  Charge(game, {{ECostType_Money, 0, Cost(game, type, times)}});
  Change(game.Of<DailyCounts>()->purchases, KeyOf(type, stage), 1);
  // Told after the count has risen, because the discounts go by the number of purchases.
  TellDiscountsUsed(game);
}

// --- What the client asks.

int getDailyCount(int local_client_id, int count_id) {
  return Ask(local_client_id, [=](Game& game) { return DailyCountOf(game, count_id); });
}
int getDailyResetTimes(int local_client_id, int field_id) {
  return Ask(local_client_id,
             [=](Game& game) { return TimesBought(game, EBuyCurrencyType_DungeonTime, field_id); });
}
int getPlayerBuyCurrencyTime(int local_client_id, int buy_currency_type) {
  return Ask(local_client_id, [=](Game& game) { return TimesBought(game, buy_currency_type); });
}
int getAllBuyCurrencyTime(int local_client_id, int vip_func_type) {
  return Ask(local_client_id, [=](Game& game) { return static_cast<int>(Privilege(game, vip_func_type)); });
}
int getAllRewardCoin(int local_client_id, int serial_time) {
  // Counts the coins without luck, which is drawn at the purchase itself.
  return Ask(local_client_id, [=](Game& game) { return CoinsOf(game) * serial_time; });
}
int getPlayerBuyCurrencyCostWithDiscount(int local_client_id, int buy_currency_type, int is_serial,
                                         int field_id, std::uint8_t& type, int discount_time,
                                         float discount_rate) {
  if (IsDonation(buy_currency_type)) {  // for the family, whose number the client counts itself
    Good price = PriceOfDonation(buy_currency_type, is_serial);
    type = static_cast<std::uint8_t>(price.kind);
    return static_cast<int>(price.count);
  }
  // The donations above have set their own kind; everything from here on is paid with money.
  type = ECostType_Money;
  if (buy_currency_type == EBuyCurrencyType_Slot) return PriceOfSlotReset(is_serial);
  return Ask(local_client_id, [=](Game& game) {
    int times = TimesBought(game, buy_currency_type, field_id);
    double cost = 0;
    for (int i = 0; i < (is_serial ? TimesAtOnce() : 1); ++i) {
      int price = PriceOf(buy_currency_type, times + i);
      // Each purchase is rounded by itself. For coins bought once before, with discount_time 2 and
      // a rate of 0.5, a set of two costs 6 + 14 = 20.
      cost += std::floor(static_cast<float>(price) * (times + i < discount_time ? discount_rate : 1));
    }
    return static_cast<int>(cost);
  });
}
int getPlayerBuyCurrencyCost(int local_client_id, int buy_currency_type, int is_serial, int field_id,
                             std::uint8_t& type) {
  // With a discount_time of 0 no purchase counts as discounted, so the full prices are added up.
  return getPlayerBuyCurrencyCostWithDiscount(local_client_id, buy_currency_type, is_serial, field_id, type,
                                              0, 1);
}

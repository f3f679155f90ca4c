// The shops, which have new goods several times a day.
#include <cmath>
#include <map>

#include "abi/ActivityEnums.h"
#include "abi/ClientEnums.h"
#include "abi/FamilyEnums.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/ItemResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Game.h"
#include "clientdll/Levels.h"
#include "clientdll/Message.h"
#include "clientdll/Rows.h"
#include "clientdll/Tables.h"
#include "clientdll/Vip.h"
#include "clientdll/activities/common/ActivityList.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/family/buildings/Buildings.h"
#include "clientdll/family/hall/Families.h"
#include "clientdll/items/bag/Bag.h"
#include "clientdll/items/draws/Lottery.h"
#include "clientdll/raise/Items.h"
#include "clientdll/raise/Login.h"
#include "clientdll/tools/HeadFrames.h"
#include "engine/base/DateTime.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/items/shops/Shops.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/items/shops/Shops.inc"

using namespace GameClient;

namespace {

// Fills each player's shops from the table of goods and sells from them. StockAll makes the shops
// and restocks them once for each delivery; buying and refreshing then work on what lies there,
// and Tell sends a shop to the client after each change. The state is in Market: the shops, the
// delivery they were stocked for, and the discounted purchases of the present run. Arrival must
// stock first, and the handlers on each tick wait until that has happened. The functions at the
// end answer the client's questions from the same rules that the purchases follow.
constexpr int goodsInShop = 10;
constexpr int refreshPrice = 20;
constexpr double secondsOfHour = 3600, secondsOfDay = 86400, merchantStays = secondsOfHour;

Table<GoodsRow> goods("goods", {"guid_"});

// The systems that lead to the shops.
ItemSource source([](ItemSource::Systems& systemsOf) {
  static const std::map<int, int> systems = {{EShopType_Common, ELimitSystemType_ShopCommon},
                                             {EShopType_Mystic, ELimitSystemType_ShopMystic},
                                             {EShopType_Money, ELimitSystemType_ShopMoney},
                                             {EShopType_Challege, ELimitSystemType_ShopChallege},
                                             {EShopType_Expedition, ELimitSystemType_ShopExpedition},
                                             {EShopType_Family, ELimitSystemType_ShopFamily},
                                             {EShopType_TreasureSys, ELimitSystemType_ShopTreasureSys},
                                             {EShopType_Merit, ELimitSystemType_FamWar},
                                             {EShopType_CrossMerit, ELimitSystemType_FamCrossWar}};
  // An item sold in several shops leads to the system of each; shops that aren't in the map are
  // passed over.
  for (const Ref<GoodsRow>& row : goods.GetAll()) {
    auto system = systems.find(row->shop);
    if (system != systems.end() && IsForLevel(*row)) systemsOf[row->item_id_].insert(system->second);
  }
});

// What a family sells only its members see.
void Tell(Game& game, const Shop& shop, bool isByPlayer) {
  // A player without a family gets an empty list, which clears the shop on the client, while the
  // goods stay in Market for when he joins. The last argument is false just for the merchant whom
  // the client should announce.
  bool isShown = shop.type != EShopType_Family || HomeOf(game)->id;
  auto seen = isShown ? shop.goods : shop.goods.New();
  Raise::handleShopItemsRefreshed(game.Client(), static_cast<std::uint8_t>(shop.type), seen.Count(), seen,
                                  isByPlayer);
}

// Draws without putting back, each by its weight.
void Stock(Game& game, Shop& shop) {
  int level = game.Player()->player_level_;
  // Leaves out what the player's level doesn't allow and head frames he already has.
  auto offered = goods.GetAll().FindAll([&](const Ref<GoodsRow>& row) {
    return row->shop == shop.type && IsForLevel(*row, level) && !HasHeadFrame(game, row->item_id_);
  });
  shop.goods.Clear();
  // What is drawn leaves the offer, so a row can't lie in the shop twice. The weights are gathered
  // again each time, since the indices shift with every removal. With fewer suitable goods than
  // places the shop just stays shorter.
  while (offered.Count() && shop.goods.Count() < goodsInShop) {
    std::vector<float> weights;
    for (Ref<GoodsRow> row : offered) weights.push_back(row->weight_);
    int index = PickByWeight(weights);
    auto item = New<SShopRefreshedItem>();
    item->guid_ = offered[index]->guid_;
    shop.goods.Add(item);
    offered.RemoveAt(index);
  }
}

// Shops exist only after the first StockAll; until then, and for a type that the goods don't name,
// this refuses.
Ref<Shop> FindShop(Game& game, int type) {
  Ref<Shop> shop = game.Of<Market>()->shops.Find([=](const Ref<Shop>& shop) { return shop->type == type; });
  if (!shop) Refuse();
  return shop;
}

// Starts from yesterday's last delivery and moves on to each hour of today that has passed. If the
// hours were 9 and 18, it would answer yesterday's 18 at 8 o'clock and today's 9 at 10. The hours
// must ascend, because the last one that fits wins.
double LastDelivery(Game& game) {
  double midnight = MidnightOf(game, game.Today());
  double last = midnight - secondsOfDay + std::end(shopsRestockAt)[-1] * secondsOfHour;
  for (int hour : shopsRestockAt) {
    if (midnight + hour * secondsOfHour <= game.Now()) last = midnight + hour * secondsOfHour;
  }
  return last;
}

bool StockAll(Game& game) {
  double delivery = LastDelivery(game);
  // Notes the delivery and compares it with the one before in one step, so repeated calls do
  // nothing until the next. Several deliveries missed in between count as one.
  if (std::exchange(game.Of<Market>()->stocked, delivery) == delivery) return false;
  auto shops = game.Of<Market>()->shops;
  // The table of goods decides which shops there are: a type that appears in it for the first time
  // gets a shop here, and those already there are kept.
  for (Ref<GoodsRow> row : goods.GetAll()) {
    auto isThere = [&](const Ref<Shop>& shop) { return shop->type == row->shop; };
    if (shops.FindIndex(isThere) >= 0) continue;
    auto shop = New<Shop>();
    shop->type = row->shop;
    shops.Add(shop);
  }
  for (Ref<Shop> shop : shops) Stock(game, *shop);
  return true;
}

// The hour on the player's clock, from 0 to 23: 93600 seconds are 7200 past midnight, which is
// hour 2.
int HourOf(Game& game) {
  return static_cast<int>(std::fmod(game.Now() + game.SecondsAhead(), secondsOfDay) / secondsOfHour);
}
// During the hour of a delivery it already names the one after. Past the last of the day it
// answers the first hour, which is then tomorrow's.
int HourOfNextDelivery(Game& game) {
  for (int hour : shopsRestockAt) {
    if (HourOf(game) < hour) return hour;
  }
  return shopsRestockAt[0];
}

// A merchant who wanders stays for whom his VIP level grants it.
bool IsAlwaysThere(Game& game, int shop) {
  return (shop == EShopType_Mystic && Privilege(game, EVipFuncType_MisShop)) ||
         (shop == EShopType_Money && Privilege(game, EVipFuncType_MonShop));
}

// The others come with each delivery and soon leave.
double MerchantLeaves(Game& game) {
  return LastDelivery(game) + merchantStays;
}
bool IsThere(Game& game, int shop) {
  // Shops that don't wander are open at any time. For the two that do, the time counts only where
  // VIP doesn't already keep them.
  bool wanders = shop == EShopType_Mystic || shop == EShopType_Money;
  return !wanders || IsAlwaysThere(game, shop) || MerchantLeaves(game) > game.Now();
}

// Two come at once, and the client announces one: they take turns, also at the same hour of the next day.
int AnnouncedMerchant(Game& game) {
  // Only merchants whose shop is open at the player's level and who are here for the hour are
  // worth announcing; one who is always there brings no news.
  std::vector<int> coming;
  for (int shop : {EShopType_Mystic, EShopType_Money}) {
    int system = shop == EShopType_Mystic ? ELimitSystemType_ShopMystic : ELimitSystemType_ShopMoney;
    bool isOpen = game.Player()->player_level_ >= systems.Get(system)->limit_level_;
    if (isOpen && !IsAlwaysThere(game, shop) && IsThere(game, shop)) coming.push_back(shop);
  }
  // No shop has this type, so callers that compare with it announce nobody.
  if (coming.empty()) return -1;
  constexpr double between = 3 * secondsOfHour;  // at least
  // Deliveries at least three hours apart fall into different steps, so the turn moves on between
  // them. A day has eight such steps, an even number, which alone would bring the same merchant at
  // the same hour tomorrow; the day added makes it nine.
  double turn = std::floor(LastDelivery(game) / between) + game.Today();
  return OneOf(coming, static_cast<std::int64_t>(turn));
}

// --- On some days shops are cheaper, a few times each, and on others it costs less to have new goods.

Table<SShopDiscountActivityUnitData> discounts("shop-discounts", {"shop_type_"});

// Each discounted purchase leaves its shop's type in a list, and the count is how often this one
// is in it. Even asking clears the list once a new run has begun, so the purchases of the last run
// don't use up this one.
int TimesDiscounted(Game& game, int shop) {
  auto market = game.Of<Market>();
  double run = RunOf(game, ActivityType_ShopDiscount).begin;
  if (!IsSameRun(std::exchange(market->discount_run, run), run)) market->discounted.Clear();
  return market->discounted.FindAll([=](int type) { return type == shop; }).Count();
}
// With a discount_num_ of 3 the first three purchases are cheaper and the fourth costs the full
// price.
bool IsDiscounted(Game& game, int shop) {
  Ref<SShopDiscountActivityUnitData> discount = discounts.Get(shop);
  return discount && IsHeld(game, ActivityType_ShopDiscount) &&
         TimesDiscounted(game, shop) < discount->discount_num_;
}

// Tenths of the price, rounded as the client shows it.
double PriceOf(Game& game, const GoodsRow& row) {
  // The table has the price of one piece. A total of 25 at 7 tenths is 17.5 and becomes 17, and a
  // discount can't bring the price below 1. Without a discount the price stays as it is, even 0.
  double price = static_cast<double>(row.price) * row.item_num_;
  if (!IsDiscounted(game, row.shop)) return price;
  return std::max(std::floor(price * discounts.Get(row.shop)->discount_val_ / 10), 1.0);
}

// Some of the contribution that is spent in the family's shop, by the level of its building.
void PayBack(Game& game, double price) {
  // A gain of 1 returns nothing; at 1.5, a price of 100 gives 100 * 0.5 / 5 = 10. When it rounds
  // to 0, neither reward nor message follows.
  double back = std::round(price * (GainOf(game, enum_family_build_shop) - 1) / 5);
  if (!back) return;
  Give(game, {ERewardType_FamilyContr, 0, back});
  Raise::handleHintMessage(game.Client(), EHintType_System, Str("使った貢献のうち、", back, "が戻りました"));
}

// The buttons and the payment both ask here, so the price shown and the price taken agree: 20, or
// 10 while the activity runs.
int RefreshPrice(Game& game) {
  return IsHeld(game, ActivityType_ShopGoodsRefresh) ? refreshPrice / 2 : refreshPrice;
}

void TellRefreshes(Game& game) {
  Run run = RunOf(game, ActivityType_ShopGoodsRefresh);
  bool isHeld = IsHeld(game, ActivityType_ShopGoodsRefresh);
  auto whole = [](double seconds) { return static_cast<std::int64_t>(seconds); };
  // The seconds left are 0 when nothing is held, whatever the times of the run say.
  SendMessage(game, MessageCode::VarietyStore, isHeld, whole(run.begin), whole(run.end),
              whole(isHeld ? run.end - game.Now() : 0));
}
Verb askRefreshes("reqestShopRefresh", [](Game& game, Words&) { TellRefreshes(game); });
During newProgram(Moment::NewProgram, &TellRefreshes);

Verb askDiscounts("shopdiscount_time", [](Game& game, Words&) {
  Run run = RunOf(game, ActivityType_ShopDiscount);
  // Moved to the player's clock before it is split into parts, since the time of the run is
  // reckoned without that shift.
  auto date = [&](double time) {
    DateTime at = DateTime::FromUnix(time + game.SecondsAhead());
    return Str(at.Year(), ".", at.Month(), ".", at.Day(), ".", at.Hour());
  };
  SendMessage(game, MessageCode::ShopDiscount, date(run.begin), date(run.end),
              static_cast<std::int64_t>(run.end - game.Now()));
});

// The ticket that brings new goods in place of diamonds.
int ScrollOf(Game& game, int shop) {
  constexpr int plain = 30023;  // worth less, and serves the common shop as well
  static const std::map<int, int> scrolls = {{EShopType_Common, 32313},     {EShopType_Mystic, 32319},
                                             {EShopType_Money, 32320},      {EShopType_Challege, 32316},
                                             {EShopType_Expedition, 32317}, {EShopType_Family, 32321}};
  auto scroll = scrolls.find(shop);
  if (scroll == scrolls.end()) return 0;
  // For the common shop the plain ticket goes first while the player has one. Otherwise the shop's
  // own is named even if he has none, so whoever wants to spend it must check that.
  return shop == EShopType_Common && ItemCount(game, plain) ? plain : scroll->second;
}

Verb buyShopItem("buy_shop_item", [](Game& game, Words& words) {
  Ref<Shop> shop = FindShop(game, words.Int());
  int guid = words.Int();
  Ref<GoodsRow> row = goods.Get(guid);
  // The same number finds the row in the table and the piece in the shop; both are needed, since
  // the table may list goods that aren't on offer now.
  auto item = shop->goods.Find([=](const Ref<SShopRefreshedItem>& item) { return item->guid_ == guid; });
  if (!IsThere(game, shop->type)) Refuse("商人はもう旅立ちました");
  if (!row || !item) Refuse("この品はもう並んでいません");
  if (item->had_buy_) Refuse("この品は売り切れです");
  // Settled before the purchase is entered in the list: the last discounted one would otherwise no
  // longer count as discounted.
  bool isDiscounted = IsDiscounted(game, shop->type);
  double price = PriceOf(game, *row);
  // Comes after all the checks and before any change, so the goods are marked and given only once
  // they are paid for.
  Charge(game, {{row->cost_type, 0, price}});
  if (shop->type == EShopType_Family) PayBack(game, price);
  if (isDiscounted) game.Of<Market>()->discounted.Add(shop->type);
  ++item->buy_time_;
  // A piece sells once and stays in its place as sold until the shop is stocked again.
  item->had_buy_ = 1;
  Give(game, {ERewardType_Item, row->item_id_, static_cast<double>(row->item_num_)});
  Note(game, Deed::Buy, shop->type);
  Tell(game, *shop, true);
});

Verb refreshShop("refresh_shop", [](Game& game, Words& words) {
  Ref<Shop> shop = FindShop(game, words.Int());
  if (!IsThere(game, shop->type)) Refuse("商人はもう旅立ちました");
  // The ticket is used when the shop has one and the player can pay with it; otherwise the price
  // is in diamonds. An id of 0 means that no ticket serves this shop, and is tested first.
  Good scroll{ECostType_Item, ScrollOf(game, shop->type), 1};
  Charge(game,
         {scroll.id && CanPay(game, {scroll}) ? scroll : Good{ECostType_Money, 0, 1.0 * RefreshPrice(game)}});
  // Replaces everything, sold pieces included.
  Stock(game, *shop);
  Tell(game, *shop, true);
});

During restock(Moment::Tick, [](Game& game) {
  // Before arrival nothing is stocked, and this waits. Afterwards StockAll is true once per
  // delivery, so the shops aren't sent on every tick.
  if (!game.Of<Market>()->stocked || !StockAll(game)) return;
  for (Ref<Shop> shop : game.Of<Market>()->shops) Tell(game, *shop, shop->type != AnnouncedMerchant(game));
});
// Whoever joins a family or leaves it.
struct Membership : Shared {
  // What the last tick saw. It starts as false, so a member gets the family's shop once more on
  // the first tick after it is stocked.
  bool isMember = false;
};
During followFamily(Moment::Tick, [](Game& game) {
  // Without this, FindShop would refuse, since the shops aren't made yet.
  if (!game.Of<Market>()->stocked) return;
  bool isMember = HomeOf(game)->id != 0;
  if (std::exchange(game.Of<Membership>()->isMember, isMember) == isMember) return;
  Tell(game, *FindShop(game, EShopType_Family), true);
});
// Whoever comes hears of a merchant who is there, unless he has bought something from him.
During tell(Moment::Arrival, [](Game& game) {
  // Makes the shops for a new player. The answer doesn't matter here, as all shops are told in any
  // case.
  StockAll(game);
  int announced = AnnouncedMerchant(game);
  for (Ref<Shop> shop : game.Of<Market>()->shops) {
    bool isCustomer = shop->goods.FindIndex([](const auto& good) { return good->had_buy_; }) >= 0;
    Tell(game, *shop, shop->type != announced || isCustomer);
  }
});

}  // namespace

Address getShopItemData(int guid) {
  return goods.At(guid);
}
// Answers from the first row that fits, with the price of one piece and no discount, unlike
// PriceOf. Goods that aren't found cost 0 of type 0.
void getShopItemPrice(int shop_type, int item_id, int& cost_type, int& price) {
  for (Ref<GoodsRow> row : goods.GetAll()) {
    if (row->shop != shop_type || row->item_id_ != item_id) continue;
    cost_type = row->cost_type;
    price = row->price;
    return;
  }
  cost_type = price = 0;
}
// The seconds that a merchant who wanders still stays after a delivery, or 0; the hour of the next delivery
// where he is always there for this player, and in the shop for those who return. Of the other shops the hour
// that it is: the client finds the next delivery by itself.
int getShopTimeCd(int local_client_id, int shop_type) {
  return Ask(local_client_id, [=](Game& game) {
    if (shop_type == EShopType_Mystic || shop_type == EShopType_Money) {
      if (IsAlwaysThere(game, shop_type)) return HourOfNextDelivery(game);
      return static_cast<int>(std::max(0., MerchantLeaves(game) - game.Now()));
    }
    return shop_type == EShopType_Backflow ? HourOfNextDelivery(game) : HourOf(game);
  });
}
// The record is handed out by address and must outlive the call, so its place is static. The
// answer is 0 for a shop that takes no ticket.
Address getShopRefreshSubstitudeItem(int local_client_id, int shop_type) {
  static Place place;
  int item = Ask(local_client_id, [=](Game& game) { return ScrollOf(game, shop_type); });
  if (!item) return 0;
  auto scroll = New<SShopRefreshSubstitudeItem>();
  scroll->substitude_type_ = itemForCost;
  scroll->substitude_id_ = item;
  scroll->substitude_num_ = 1;
  return place.Show(scroll);
}
int getShopRefreshCostType(int) {
  return ECostType_Money;
}
// The price is the same for every shop, so the second argument isn't used.
int getShopRefreshCost(int local_client_id, int) {
  return Ask(local_client_id, &RefreshPrice);
}

int getShopDiscountStat(int local_client_id) {
  return Ask(local_client_id, [](Game& game) -> int { return IsHeld(game, ActivityType_ShopDiscount); });
}
// The 0 given while nothing is held makes getShopDiscountActivityItemByShopType answer 0 as well.
int getShopDiscountActivityID(int local_client_id) {
  return getShopDiscountStat(local_client_id) ? IdOf(ActivityType_ShopDiscount) : 0;
}
Address getShopDiscountActivityItemByShopType(int shoptype, int activityID) {
  return activityID > 0 ? discounts.At(shoptype) : 0;
}
// Progress is the number of discounted purchases already made in this run, and stat is 1 while the
// next one would still be cheaper.
void getShopDiscountActivityStateByShopType(int local_client_id, int shoptype, int& progress, int& stat) {
  Ask(local_client_id, [&](Game& game) {
    progress = TimesDiscounted(game, shoptype);
    stat = IsDiscounted(game, shoptype);
  });
}

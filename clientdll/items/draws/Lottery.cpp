// The hero draw: for coins mostly things, for diamonds mostly heroes and their fragments. Every tenth draw
// for diamonds is a hero for sure.
#include "clientdll/items/draws/Lottery.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Levels.h"
#include "clientdll/Rows.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/discounts/Discounts.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/battle/LineUp.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Activity.h"
#include "clientdll/raise/Items.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/items/draws/Lottery.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/items/draws/Lottery.inc"

using namespace GameClient;

namespace {

// Ten draws cost as much as nine single ones: 9 × 10,000 coins or 9 × 100 diamonds.
constexpr int coinPrice = 10'000, coinPriceOfTen = 90'000, moneyPrice = 100, moneyPriceOfTen = 900;
constexpr double secondsOfMinute = 60, secondsOfHour = 3600;
constexpr int greatStars = 4;

// In hundredths: what a draw brings, the rest being things; and the first stars of the heroes.
struct Chances {
  // The two shares follow each other on one roll from 0 to 99: with 10 and 30, a roll of 0 to 9 is
  // a hero, 10 to 39 are fragments and 40 to 99 a thing. Together they must not exceed 100.
  int hero, fragments;
  int fragmentsLeast, fragmentsMost;
  // Weights by position, the first for one star. They needn't add up to 100, since PickByWeight
  // sums them up itself.
  std::vector<float> stars;
};
Chances OfCoins() {
  return {Figure("CoinDrawHeroes"), Figure("CoinDrawFragments"), 1, 3, {50, 50}};
}
Chances OfMoney() {
  std::vector<float> stars;
  // The order matters, since the place in the list becomes the number of stars.
  for (const char* chance : {"DrawStars1", "DrawStars2", "DrawStars3", "DrawStars4"})
    stars.push_back(static_cast<float>(Figure(chance)));
  return {Figure("DrawHeroes"), Figure("DrawFragments"), 5, 10, stars};
}

Table<DrawRow> things("draws", {"id"}, {NamesIn<DrawKind>("draw")});
Table<DayHeroRow> dayHeroes("day-heroes", {"day"});
Table<DrawLimitRow> limits("draw-limits", {"limit"});

int MostDraws(int limit) {  // 0 for any number
  Ref<DrawLimitRow> row = limits.Get(limit);
  return row ? row->most : 0;
}

// Tells which items the draws and chests can bring, and must follow the same rules as DrawThing,
// or the client would point to the wrong places.
ItemSource source([](ItemSource::Systems& systemsOf) {
  auto shown = heroes.GetAll().FindAll(
      [](const Ref<HeroRow>& hero) { return hero->show_flag_ && hero->fragment_id_; });
  for (const Ref<DrawRow>& row : things.GetAll()) {
    if (!IsForLevel(*row)) continue;
    bool isChest = row->draw == DrawKind::SilverChest || row->draw == DrawKind::GoldChest;
    int system = isChest ? ELimitSystemType_LotteryBox : ELimitSystemType_Lottery;
    // A row without stars stands for a run of items: item 500 with 3 variants is 500, 501 and 502,
    // and 0 variants count as 1. A row with stars names no item but the fragments of any shown
    // hero with so many stars.
    for (int i = 0; !row->stars && i < std::max(row->variants, 1); ++i) {
      systemsOf[row->item + i].insert(system);
    }
    for (const Ref<HeroRow>& hero : shown) {
      if (hero->init_star_ == row->stars) systemsOf[hero->fragment_id_].insert(system);
    }
  }
  // Fragments also come without a row in the table, from DrawFragments and from heroes drawn
  // twice.
  for (const Ref<HeroRow>& hero : shown) systemsOf[hero->fragment_id_].insert(ELimitSystemType_Lottery);
});

// --- Chance.

int PickStars(const std::vector<float>& weights) {
  // PickByWeight counts from 0 and stars from 1.
  return PickByWeight(weights) + 1;
}

// None of those who come by themselves in the first days.
int PickNewHealer(Game& game) {
  constexpr int xiaoqiao = 1205, luzhi = 1301;
  // Comes to 0 when no such hero is left, and DrawCards then makes an ordinary draw.
  return PickHero([&](const SCardData& hero) {
    return hero.attack_type_ == ECardAttackType_FuZhu && hero.card_sid_ != xiaoqiao &&
           hero.card_sid_ != luzhi && !FindHero(game, hero.card_sid_);
  });
}

// The stars are picked first and then a hero among those who have them, so there must be a shown
// hero for every number of stars that has a weight.
Drawn DrawFragments(Game& game, const Chances& chances) {
  int hero = PickHeroOfStars(PickStars(chances.stars));
  return GiveItem(game, heroes.Get(hero)->fragment_id_,
                  RandomIntIncl(chances.fragmentsLeast, chances.fragmentsMost));
}

// Coin draws have no sure hero and leave the counters of the diamond draws alone.
Drawn DrawForCoins(Game& game) {
  Chances chances = OfCoins();
  int luck = RandomInt(0, 100);
  if (luck < chances.hero) return GiveHero(game, PickHeroOfStars(PickStars(chances.stars)));
  if (luck < chances.hero + chances.fragments) return DrawFragments(game, chances);
  return DrawThing(game, DrawKind::Coins);
}

Drawn DrawForMoney(Game& game) {
  auto draws = game.Of<Draws>();
  Chances chances = OfMoney();
  int luck = RandomInt(0, 100);
  // DrawCards has already counted the present draw here, while since_hero is only counted on the
  // next line.
  bool great = draws->since_great_hero >= Figure("DrawsToGreatHero");
  // The increment stands first so that it happens on every draw, whatever the rest says. With
  // DrawsToHero 10 and 9 draws without a hero, it becomes 10 and this one is sure.
  if (++draws->since_hero >= Figure("DrawsToHero") || great || luck < chances.hero) {
    draws->since_hero = 0;
    bool isOfDay = IsHeld(game, ActivityType_GodLottery) && RandomInt(0, Figure("DrawsOfDayHero")) == 0;
    // A great hero that is due goes before the hero of the day, which would otherwise take its
    // place and might have fewer stars.
    int hero = great     ? PickHeroOfStars(greatStars)
               : isOfDay ? HeroOfDay(game)
                         : PickHeroOfStars(PickStars(chances.stars));
    // Any hero of so many stars starts this count again, also one who came by luck or as the hero
    // of the day.
    if (heroes.Get(hero)->init_star_ == greatStars) draws->since_great_hero = 0;
    return GiveHero(game, hero);
  }
  if (luck < chances.hero + chances.fragments) return DrawFragments(game, chances);
  return DrawThing(game, DrawKind::Money);
}

// --- Draws.

// How many more until the next one is a hero for sure.
int DrawsToHero(Game& game) {
  // The draws that come before the sure one: with DrawsToHero 10 and 3 draws since the last hero,
  // 6, and 0 when the next draw itself is sure.
  return Figure("DrawsToHero") - 1 - game.Of<Draws>()->since_hero;
}

// Draws without asking for payment or limits, so the caller must have called CheckDraws and
// charged before. Each draw gives its goods at once, and the list is only for showing.
void DrawCards(Game& game, DrawKind kind, int times) {
  auto drawn = List<Drawn>::New();
  for (int i = 0; i < times; ++i) {
    // Counted here and not in DrawForMoney, so it includes a first draw that brings the healer.
    if (kind == DrawKind::Money) ++game.Of<Draws>()->since_great_hero;
    // The first of all heals the others, and does so at once.
    int healer = game.Of<Draws>()->ever++ ? 0 : PickNewHealer(game);
    // Of ten first draws only the first brings the healer; the other nine are ordinary.
    drawn.Add(healer                    ? GiveHero(game, healer)
              : kind == DrawKind::Coins ? DrawForCoins(game)
                                        : DrawForMoney(game));
    // After GiveHero, since only a hero whom the player has can join.
    if (healer) JoinLineUp(game, healer);
  }
  // Counted after the draws but before the client is told of the new limits, so that it asks for
  // the right numbers.
  CountDraws(game,
             kind == DrawKind::Coins ? ECheckLotteryLimitType_LotteryCardCoin
                                     : ECheckLotteryLimitType_LotteryCardMoney,
             times);
  Note(game, Deed::Draw, 0, times);
  Raise::handleLotteryResult(game.Client(), drawn.Count(), drawn, DrawsToHero(game),
                             static_cast<std::uint8_t>(ToInt(kind)));
  Raise::handlePlayerLotteryLimitUpdate(game.Client());
}

int TimesFrom(Words& words) {
  int times = words.Int();
  if (times != 1 && times != 10) Refuse();
  return times;
}

// Pays with the first that there is enough of, and tells which kind that was.
int ChargeAny(Game& game, const std::vector<Good>& ways) {
  // The order of the ways is the order of preference. Each must cover the whole price alone; two
  // that are half enough don't add up.
  auto way = std::find_if(ways.begin(), ways.end(), [&](const Good& way) { return CanPay(game, {way}); });
  if (way == ways.end()) Refuse();
  Charge(game, {*way});
  return way->kind;
}

double Price(const char* name) {
  // A whole number of at least 1: 2.7 becomes 2 and 0 becomes 1. With a price of 0, CanPay would
  // accept this way from everyone and the draws would cost nothing.
  return std::max(1., std::trunc(getGlobalVar(name)));
}

bool IsCoinDrawFree(Game& game) {
  auto draws = game.Of<Draws>();
  // Both must hold: some of the day's free draws are left, and the wait since the last one is
  // over.
  return draws->coin_free_used < Figure("FreeCoinDraws") && draws->coin_free_at <= game.Now();
}

Verb lotteryCoinCard("lotteryCoinCard", [](Game& game, Words& words) {
  int times = TimesFrom(words);
  // Before anything is paid or a free draw used, so that a refusal costs nothing.
  CheckDraws(game, ECheckLotteryLimitType_LotteryCardCoin, times);
  if (times == 1 && IsCoinDrawFree(game)) {
    ++game.Of<Draws>()->coin_free_used;
    game.Of<Draws>()->coin_free_at = game.Now() + Figure("MinutesToCoinDraw") * secondsOfMinute;
  } else if (times == 1) {
    double price = Discounted(game, ETimeLimitDiscountType_LotteryL, coinPrice);
    int paid = ChargeAny(
        game, {{ECostType_InspectCoin, 0, Price("GV_InspectCoin_Cost")}, {ECostType_Coin, 0, price}});
    // The discount is used up only when the discounted price was paid, not when the other coin was
    // taken.
    if (paid == ECostType_Coin) TakeDiscount(game, ETimeLimitDiscountType_LotteryL);
  } else {
    // Ten at once are neither free nor discounted, even when a free draw is ready.
    ChargeAny(game, {{ECostType_InspectSeniorCoin, 0, Price("GV_InspectSeniorCoin_Cost")},
                     {ECostType_Coin, 0, coinPriceOfTen}});
  }
  DrawCards(game, DrawKind::Coins, times);
});

Verb lotteryMoneyCard("lotteryMoneyCard", [](Game& game, Words& words) {
  int times = TimesFrom(words);
  CheckDraws(game, ECheckLotteryLimitType_LotteryCardMoney, times);
  // Unlike the coin draw, this one has no count for the day, only the wait.
  if (times == 1 && game.Of<Draws>()->money_free_at <= game.Now()) {
    game.Of<Draws>()->money_free_at = game.Now() + Figure("HoursToFreeDraw") * secondsOfHour;
  } else if (times == 1) {
    double price = Discounted(game, ETimeLimitDiscountType_LotteryH, moneyPrice);
    int paid = ChargeAny(game, {{ECostType_Lottery1Ticket, 0, 1}, {ECostType_Money, 0, price}});
    if (paid == ECostType_Money) TakeDiscount(game, ETimeLimitDiscountType_LotteryH);
  } else {
    // One ticket for ten pays for all of them. Ten single tickets are not accepted in its place.
    ChargeAny(game, {{ECostType_Lottery10Ticket, 0, 1}, {ECostType_Money, 0, moneyPriceOfTen}});
  }
  DrawCards(game, DrawKind::Money, times);
});

Verb getlotteryMoneyCardMustData("getlotteryMoneyCardMustData", [](Game& game, Words&) {
  Raise::handleLotteryMustData(game.Client(), DrawsToHero(game),
                               static_cast<std::uint8_t>(ToInt(DrawKind::Money)));
});

During newDay(Moment::NewDay, [](Game& game) {
  // The waits for free draws and the counts towards a sure hero are kept, so a new day doesn't cut
  // them short.
  game.Of<Draws>()->coin_free_used = 0;
  game.Of<Draws>()->today.fill(0);
  Raise::handlePlayerLotteryLimitUpdate(game.Client());
});

int SecondsUntil(Game& game, double moment) {
  // Rounded up so that 0 means the moment has come: 0.2 seconds left are 1, and a past moment is
  // 0.
  return static_cast<int>(std::ceil(std::max(0., moment - game.Now())));
}

}  // namespace

bool HasDrawn(Game& game) {
  return game.Of<Draws>()->ever;
}

void CheckDraws(Game& game, int limit, int times) {
  int most = MostDraws(limit);
  // The whole batch must fit: with 50 allowed and 45 done, one draw passes and ten are refused.
  // The limit is used as an index, so it must lie within today.
  if (most && game.Of<Draws>()->today[limit] + times > most) Refuse("今日の分はもう引き終わりました");
}
void CountDraws(Game& game, int limit, int times) {
  game.Of<Draws>()->today[limit] += times;
}

// Gives the item as well as picking it. The table needs at least one row for every kind, greatness
// and level that is drawn, because the pick is used without a check.
Drawn DrawThing(Game& game, DrawKind kind, bool great) {
  int level = game.Player()->player_level_;
  auto offered = things.GetAll().FindAll([=](const Ref<DrawRow>& row) {
    return row->draw == kind && row->great == great && IsForLevel(*row, level);
  });
  std::vector<float> weights;
  for (Ref<DrawRow> row : offered) weights.push_back(row->weight);
  Ref<DrawRow> row = offered[PickByWeight(weights)];
  // Either fragments of a random hero with these stars, or one of the run of variants, evenly: for
  // item 500 with 3 variants, 500 to 502.
  int item = row->stars ? heroes.Get(PickHeroOfStars(row->stars))->fragment_id_
                        : row->item + RandomInt(0, std::max(row->variants, 1));
  return GiveItem(game, item, RandomIntIncl(row->least, row->most));
}

Drawn GiveHero(Game& game, int sid) {
  auto drawn = New<SLotteryResultItem>();
  Ref<HeroRow> row = heroes.Get(sid);
  drawn->type_ = ERewardType_Card;
  drawn->card_id_ = sid;
  drawn->card_star_ = row->init_star_;
  drawn->num_ = 1;
  // Asked before Give, which would make every hero look like one who is there already. The type
  // stays that of a card, and the fragments are told beside it.
  if (FindHero(game, sid)) {
    drawn->item_id_ = row->fragment_id_;
    drawn->num_ = FragmentsFor(sid);
  }
  Give(game, {ERewardType_Card, sid, 1});
  return drawn;
}

Drawn GiveItem(Game& game, int sid, int count) {
  auto drawn = New<SLotteryResultItem>();
  drawn->type_ = ERewardType_Item;
  drawn->item_id_ = sid;
  drawn->num_ = count;
  Give(game, {ERewardType_Item, sid, static_cast<double>(count)});
  return drawn;
}

int PickHero(const std::function<bool(const SCardData& hero)>& passes) {
  auto offered = heroes.GetAll().FindAll(
      [&](const Ref<HeroRow>& row) { return row->show_flag_ && row->fragment_id_ && passes(*row); });
  // No hero has the number 0, so it can stand for nobody; callers must check for it unless they
  // know that someone passes.
  return offered.Count() ? AnyOf(offered)->card_sid_ : 0;
}

int PickHeroOfStars(int stars) {
  return PickHero([=](const SCardData& hero) { return hero.init_star_ == stars; });
}

std::vector<int> HeroesOfWeek() {
  std::vector<int> week;
  for (const Ref<DayHeroRow>& row : dayHeroes.GetAll()) week.push_back(row->hero);
  return week;
}
int HeroOfDay(Game& game) {
  // A day number of a Monday, so the rest of the division is 0 on Mondays: day 10961 gives 2, a
  // Wednesday. The table needs a row for each of 0 to 6.
  constexpr int aMonday = 10959, daysOfWeek = 7;  // 2000-01-03
  return dayHeroes.Get((game.Today() - aMonday) % daysOfWeek)->hero;
}

int PickByWeight(const std::vector<float>& weights) {
  float all = 0;
  for (float weight : weights) all += weight;
  // A point on a line made of the weights end to end, from which they are taken off until it is
  // used up. With 50, 30 and 20, the point 60 leaves 10 after the first and falls in the second,
  // index 1.
  float at = RandomFloat(0, all);
  // The search stops at the last index, so rounding of the floats can't lead past the end. An
  // empty list gives 0, which is no valid index for it.
  int last = static_cast<int>(weights.size()) - 1, index = 0;
  while (index < last && (at -= weights[index]) > 0) ++index;
  return index;
}

// --- What the client asks.

void getLotteryCardCostNum(int& coin_num1, int& coin_num10, int& money_num1, int& money_num10,
                           int& activity_num1, int& activity_num10) {
  // The prices before any discount, and those of the activity are the same as the usual ones.
  coin_num1 = coinPrice;
  coin_num10 = coinPriceOfTen;
  money_num1 = activity_num1 = moneyPrice;
  money_num10 = activity_num10 = moneyPriceOfTen;
}
int getCheckLotteryLimitMax(int system_type) {
  return MostDraws(system_type);
}
int getCheckLotteryLimitCurCnt(int local_client_id, int system_type) {
  return Ask(local_client_id, [=](Game& game) {
    auto& today = game.Of<Draws>()->today;
    // The client chooses the number, so one outside the array is answered with 0 instead of being
    // read.
    return system_type >= 0 && system_type < std::ssize(today) ? today[system_type] : 0;
  });
}
int getLotteryCoinCardFreeNum(int local_client_id) {
  // What is left for today, whether or not the wait is over; that is asked for separately.
  return Ask(local_client_id,
             [](Game& game) { return Figure("FreeCoinDraws") - game.Of<Draws>()->coin_free_used; });
}
int getLotteryCoinCardFreeCd(int local_client_id) {
  // Only the wait: 0 doesn't mean a free draw when those of the day are used up.
  return Ask(local_client_id, [](Game& game) { return SecondsUntil(game, game.Of<Draws>()->coin_free_at); });
}
int getLotteryMoneyCardFreeCd(int local_client_id) {
  return Ask(local_client_id, [](Game& game) { return SecondsUntil(game, game.Of<Draws>()->money_free_at); });
}

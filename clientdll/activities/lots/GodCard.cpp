// Great heroes for a few days: diamonds draw them as in the hero draw, but always one of few. Each draw gives
// points, for chests and for a place among the others.
#include <algorithm>
#include <cmath>

#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemResults.h"
#include "abi/LotteryRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/Rows.h"
#include "clientdll/activities/common/ActivityList.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/common/Places.h"
#include "clientdll/activities/common/Runs.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/activities/quests/Quests.h"
#include "clientdll/heroes/details/Heroes.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/items/draws/Lottery.h"
#include "clientdll/raise/Items.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/lots/GodCard.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/lots/GodCard.inc"

using namespace GameClient;

namespace {

// Runs the hero draw and what hangs on its points. A draw request is checked, paid with diamonds
// or by the free draw, and handed to DrawOne once per card; the points added then open chests and
// set the player's place. All of this is kept in one GodCardLog, fetched through CardsOf, with
// EndCards to settle a run that is over. The other players' points are worked out from their zeal,
// and Others serves both the ranking shown and the final reward.
constexpr int pointsForDraw = 10, shown = 20;
constexpr double secondsOfHour = 3600;

Table<STimeGodCardData> greatHeroes("god-card-heroes", {"card_id_"});
Table<SGodCardOneScoreRewardItem> chests("god-card-chests", {"id_"},
                                         {RecordsIn<PlayerReward>("activity_rewards_")});
// "4-10" in the file, since "|" stands between its cells.
Table<SActivityGodCardTopListReward> places("god-card-places", {"id_"}, {},
                                            [](auto& row) { row.top_ = row.top_.Replace("-", "|"); });

// --- Points and places.

// Few draw much, most hardly ever.
int PointsOf(double zeal, double done) {
  // At zeal 1 and done 1 this gives twenty draws, so 200 points. Zeal 0.5 gives 20 * 0.0625 =
  // 1.25, cut to one draw and 10 points. The cut comes before the multiplication, so that points
  // stay those of whole draws.
  constexpr double mostDraws = 20;
  return static_cast<int>(mostDraws * std::pow(zeal, 4) * done) * pointsForDraw;
}

// The run is copied and the share worked out once, so the function returned doesn't need the log
// any more. It keeps a reference to the game, though, and mustn't outlive it.
Points Others(Game& game, const GodCardLog& log) {
  double share = ShareOver(game, log);
  return [&game, run = log.run, share](const Person& person) {
    return PointsOf(ZealIn(game, run, person), DoneAfter(share, person));
  };
}

// The best line whose place and points are reached, which is the one that the client lights. Who stands among
// the first three without the points for it has what the next ones have.
List<Ref<PlayerReward>> RewardsOfPlace(int place, int points) {
  auto rewards = List<Ref<PlayerReward>>::New();
  int own = -1;
  for (const Ref<SActivityGodCardTopListReward>& row : places.GetAll()) {
    auto ends = row->top_.Split("|");
    int first = ParseInt32(ends.First()).value_or(0), last = ParseInt32(ends.Last()).value_or(0);
    // A row for one place wants just that place; a range takes everyone down to its end, whatever
    // its start. So place 2 with too few points for its own row passes row 3 by and can still get
    // the one for 4 to 10.
    bool isReached = first == last ? place == first : place <= last;
    // The first row that fits fixes the line, and later rows add rewards only if they belong to
    // it. The table must therefore list the better lines first.
    if (!isReached || points < row->score_limit_ || (own >= 0 && own != row->line_)) continue;
    own = row->line_;
    rewards.Add(RewardOf({row->item_type_, row->item_id_, static_cast<double>(row->num_)}));
  }
  return rewards;
}

// Whoever has drawn in vain for long is nearer to a hero in the next run as well.
void EndCards(Game& game, const GodCardLog& last) {
  auto log = game.Of<GodCardLog>();
  // Only the time of the free draw and the count of vain draws are carried over; points and taken
  // chests aren't.
  log->free_at = last.free_at;
  log->since_hero = last.since_hero;
  auto forgotten = List<Ref<PlayerReward>>::New();
  for (const Ref<SGodCardOneScoreRewardItem>& chest : chests.GetAll()) {
    if (last.points >= chest->score_ && !last.taken.Contains(chest->score_))
      forgotten.AddRange(RewardsAt(chest->activity_rewards_));
  }
  SendForgotten(game, ActivityType_TimeLimitedGodCard, forgotten);
  if (int place = PlaceAmong(last.points, Others(game, last)))
    RewardPlace(game, "神将の使者", "神将降臨", place, RewardsOfPlace(place, last.points));
}
const LogOf<GodCardLog> CardsOf(ActivityType_TimeLimitedGodCard, &EndCards);

// --- What the client hears.

void TellCards(Game& game) {
  auto log = CardsOf(game);
  if (!IsHeld(game, ActivityType_TimeLimitedGodCard)) return SendMessage(game, MessageCode::GodCard, 0);
  auto whole = [](double seconds) { return static_cast<std::int64_t>(seconds); };
  std::vector<std::tuple<int, int>> states;
  for (const auto& chest : chests.GetAll()) {
    // Taken is asked first, since a chest that was taken is reached as well.
    states.emplace_back(chest->score_, log->taken.Contains(chest->score_) ? RunningState::Taken
                                       : log->points >= chest->score_     ? RunningState::Reached
                                                                          : RunningState::Running);
  }
  std::vector<std::tuple<int, std::int64_t, int, std::int64_t, Text>> top;
  int place = 0;
  for (const Standing& one : Standings(game, log->points, Others(game, *log))) {
    // Each standing counts a place, but past the twentieth only the player's own is told: whoever
    // is 35th gets 21 entries.
    bool isOwn = one.id == getPlayerDBId(game.Client());
    if (++place <= shown || isOwn) top.emplace_back(place, one.id, static_cast<int>(one.points), 0, one.name);
  }
  SendMessage(game, MessageCode::GodCard, IdOf(ActivityType_TimeLimitedGodCard), whole(log->run),
              whole(log->end), whole(log->end - game.Now()), log->points, 0, states, top);
}
Verb getState("getGodCardActState", [](Game& game, Words&) { TellCards(game); });

// --- Drawing.

Drawn DrawOne(Game& game, GodCardLog& log) {
  constexpr int heroChance = 3, fragmentsChance = 40;
  int luck = RandomInt(0, 100);
  auto offered = greatHeroes.GetAll();
  // One hero is picked beforehand for both cases: it comes whole, or three to six of its fragments
  // do.
  int hero = AnyOf(offered)->card_id_;
  // The count goes up before it is compared: with GodHeroForSure at 50, the draw after 49 in vain
  // gives a hero whatever the luck. Otherwise luck is 0 to 99: 0 to 2 give a hero (3%), 3 to 39
  // fragments (37%), the rest a money draw (60%).
  if (++log.since_hero >= Figure("GodHeroForSure") || luck < heroChance) {
    log.since_hero = 0;
    return GiveHero(game, hero);
  }
  if (luck < fragmentsChance) return GiveItem(game, heroes.Get(hero)->fragment_id_, RandomIntIncl(3, 6));
  return DrawThing(game, DrawKind::Money);
}

Verb drawCards("lotteryGodCardActivity", [](Game& game, Words& words) {
  int times = words.Int();
  if (!IsHeld(game, ActivityType_TimeLimitedGodCard) || (times != 1 && times != 10)) Refuse();
  CheckDraws(game, ECheckLotteryLimitType_LotteryCardAct, times);
  auto log = CardsOf(game);
  // Only a single draw can be free. The next wait runs from now and not from the old time, so free
  // draws that were missed don't add up.
  if (times == 1 && log->free_at <= game.Now()) {
    log->free_at = game.Now() + Figure("HoursToFreeDraw") * secondsOfHour;
  } else {
    int coins, coinsOfTen, money, moneyOfTen, one, ten;
    getLotteryCardCostNum(coins, coinsOfTen, money, moneyOfTen, one, ten);
    Charge(game, {{ECostType_Money, 0, static_cast<double>(times == 1 ? one : ten)}});
  }
  auto drawn = List<Drawn>::New();
  for (int i = 0; i < times; ++i) drawn.Add(DrawOne(game, *log));
  log->points += times * pointsForDraw;
  CountDraws(game, ECheckLotteryLimitType_LotteryCardAct, times);
  Note(game, Deed::Draw, 0, times);
  // The last number tells how many more draws may be in vain: with GodHeroForSure at 50 it is 49
  // right after a hero, and 0 when the next is sure.
  Raise::handleLotteryResult(game.Client(), drawn.Count(), drawn,
                             Figure("GodHeroForSure") - 1 - log->since_hero, DrawnFrom::GodCard);
});

Verb take("getSelfGodCardActReward", [](Game& game, Words& words) {
  int score = words.Int();
  auto log = CardsOf(game);
  auto chest = chests.GetAll().Find([=](const auto& row) { return row->score_ == score; });
  if (!IsHeld(game, ActivityType_TimeLimitedGodCard) || !chest || log->points < score ||
      log->taken.Contains(score))
    Refuse();
  log->taken.Add(score);
  Give(game, RewardsAt(chest->activity_rewards_));
  TellCards(game);
});

During cardsStart(Moment::NewProgram, &TellCards);

}  // namespace

// --- What the client asks.

int getLotteryActivityCardFreeCd(int local_client_id) {
  return Ask(local_client_id, [](Game& game) {
    // Rounded up, so that 0.2 seconds left still show as 1, and 0 appears only once the wait is
    // over.
    return static_cast<int>(std::ceil(std::max(0., game.Of<GodCardLog>()->free_at - game.Now())));
  });
}
int getTimeGodCardDatas(Slots<Address, 500> datas) {
  return greatHeroes.Fill(datas);
}
int getAllOneScoreOfGodActivity(int, Slots<int, 128> scores) {
  int count = 0;
  for (const auto& chest : chests.GetAll()) scores[count++] = chest->score_;
  return count;
}
int getAllGodCardOneScoreIds(int, Slots<int, 128> ids, int score) {
  int count = 0;
  for (const auto& chest : chests.GetAll()) {
    if (chest->score_ == score) ids[count++] = chest->id_;
  }
  return count;
}
Address getGodCardOneScoreReward(int, int guid) {
  return chests.At(guid);
}
int getAllGodCardTopListActivitys(int) {
  return places.GetAll().Count();
}
Address getTopListData(int, int guid) {
  return places.At(guid);
}

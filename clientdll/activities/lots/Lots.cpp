// Lotteries that are held for a day: the roulette, the lucky cat, and treasures to snatch.
#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/LotteryRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/activities/common/ActivityList.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/common/Runs.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/activities/lots/Prizes.h"
#include "clientdll/activities/lots/Roulette.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/social/chat/Chat.h"
#include "engine/base/Numbers.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/lots/Lots.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/lots/Lots.inc"

using namespace GameClient;

namespace {

// Runs three lotteries side by side, each with its own log and tables. The roulette is paid by
// recharging: a goal counts that, the spin table says how much each spin needs, and SpinsLeft
// settles spins that were earned but not made. The cat charges diamonds and gives back a random
// number of them, one numbered draw after another. In the snatch each draw adds luck and counts
// towards chests, and EndSnatch hands out those that were reached but not taken. Requests check
// that their activity is held before they give anything.
enum Request { Summary, Details, Draw };
constexpr const char* closed = "今は開かれていません";

std::int64_t Whole(double seconds) {
  return static_cast<std::int64_t>(seconds);
}

// --- The roulette: each spin takes more that has been recharged.

Prizes wheel("roulette");
Table<SpinRow> spins("roulette-spins", {"spin"});

// What nobody spun in time is spun for the player.
List<Ref<PlayerReward>> SpinsLeft(Game& game, double run, const std::vector<Goal>& last) {
  auto log = game.Of<RouletteLog>();
  auto won = List<Ref<PlayerReward>>::New();
  // A log of another run owes nothing for this one.
  if (log->run != run) return won;
  // Goes on from the spins already made until a row is missing or asks for more than was
  // recharged. With rows at 100, 300 and 600, one spin made and 350 recharged, the second is spun
  // and the third isn't. Rows must be numbered from 1 without a gap.
  for (Ref<SpinRow> next; (next = spins.Get(log->spins + 1)) && next->needed <= last[0].count; ++log->spins)
    won.Add(wheel[wheel.Pick()]);
  return won;
}

Goals recharged(
    ActivityType_Roulette,
    [] {
      // There is a single goal, which is why index 0 is read wherever its count is needed.
      return std::vector<Goal>{{1, Deed::Recharge, 0, 1'000'000, {}}};
    },
    [](Game& game, const Goal&) { TellRoulette(game); }, &SpinsLeft);

const LogOf<RouletteLog> Spinning(ActivityType_Roulette, owesNothing);  // but what is settled with the goal

int NeededForSpin(Game& game) {
  // The client gets this number as well, and getRouletteReward refuses when it is negative.
  constexpr int noMore = -1;
  Ref<SpinRow> next = spins.Get(Spinning(game)->spins + 1);
  return next ? next->needed : noMore;
}

Verb getRouletteInfo("getRouletteInfo", [](Game& game, Words&) {
  if (!IsHeld(game, ActivityType_Roulette)) Refuse(closed);
  TellRoulette(game);
});

Verb getRouletteReward("getRouletteReward", [](Game& game, Words&) {
  int needed = NeededForSpin(game);
  // A spin doesn't use up what was recharged: the whole count is compared with what the next row
  // needs.
  if (!IsHeld(game, ActivityType_Roulette) || needed < 0 || recharged.Of(game)[0].count < needed) Refuse();
  ++Spinning(game)->spins;
  int index = wheel.Pick();
  Ref<PlayerReward> won = wheel[index];
  Give(game, {won});
  // The index fits the order in which TellRoulette lists the prizes.
  Raise::handleRouletteRewardInfo(game.Client(), index, won->reward_type_, won->reward_id_,
                                  static_cast<int>(won->reward_count_));
});

// The winner has seen it; now the others hear of it.
Verb broadRouletteReward("broadRouletteReward", [](Game& game, Words&) {
  if (!Spinning(game)->spins) return;
  constexpr int world = 1;
  Announce(game, world, Str(game.Player()->playerName_, "さんが運命の輪で賞品を当てました！"));
});

// --- The lucky cat.

Table<CatRow> catDraws("lucky-cat", {"draw"});
const LogOf<CatLog> Drawing(ActivityType_FortuneCat, owesNothing);

void TellCat(Game& game, bool withDetails) {
  bool isHeld = IsHeld(game, ActivityType_FortuneCat);
  Run run = RunOf(game, ActivityType_FortuneCat);
  std::int64_t begin = Whole(run.begin), end = Whole(run.end), now = Whole(game.Now());
  if (!withDetails) return SendMessage(game, 4, isHeld, 0, begin, end, now);
  auto won = Drawing(game)->won;
  std::vector<int> record;
  for (int diamonds : won) record.push_back(diamonds);
  std::vector<std::tuple<int, int, int, int, int>> draws;
  for (const Ref<CatRow>& row : catDraws.GetAll()) {
    draws.emplace_back(row->draw, row->cost, row->least, row->most, row->vip);
  }
  // Before the record goes the number of the next draw: 3 after two draws.
  SendMessage(game, 5, isHeld, 0, begin, end, now, static_cast<int>(record.size()) + 1, record, draws);
}

Verb requestFortuneCat("requestFortuneCat", [](Game& game, Words& words) {
  int request = words.IntOr(Details);
  if (request == Summary) return TellCat(game, false);
  if (!IsHeld(game, ActivityType_FortuneCat)) Refuse(closed);
  if (request == Details) return TellCat(game, true);
  auto won = Drawing(game)->won;
  Ref<CatRow> row = catDraws.Get(won.Count() + 1);
  // The client must name the draw it means. After two draws only 3 is taken, so the same request
  // sent twice doesn't pay for two draws. row is null once all draws are made.
  if (words.Int() != won.Count() + 1 || !row || game.Player()->player_vip_level_ < row->vip) Refuse();
  Charge(game, {{ECostType_Money, 0, static_cast<double>(row->cost)}});
  int diamonds = RandomIntIncl(row->least, row->most);
  won.Add(diamonds);
  Give(game, {ERewardType_Money, 0, static_cast<double>(diamonds)});
  SendMessage(game, 6, 1, 0, row->draw, diamonds);
});

// --- Treasures to snatch. The grand prize comes at the latest when the luck is full.

constexpr int priceOfOne = 4, priceOfTen = 40, grandChance = 200;  // one of so many

Prizes treasures("snatch");
Table<SnatchChestRow> snatchChests("snatch-chests", {"chest"}, {RecordsIn<PlayerReward>("rewards")});

void EndSnatch(Game& game, const SnatchLog& last) {
  auto rewards = List<Ref<PlayerReward>>::New();
  for (const Ref<SnatchChestRow>& row : snatchChests.GetAll()) {
    // Chests are numbered from 1, their flags from 0.
    if (last.times >= row->times && !last.chests[row->chest - 1]) rewards.AddRange(RewardsAt(row->rewards));
  }
  SendForgotten(game, ActivityType_Snatch, rewards);
}
const LogOf<SnatchLog> Snatching(ActivityType_Snatch, &EndSnatch);

using Snatched = std::tuple<int, int, int>;
Snatched Described(const Ref<PlayerReward>& reward) {
  return {reward->reward_id_, reward->reward_type_, static_cast<int>(reward->reward_count_)};
}
using Offered = std::tuple<int, int, float>;
std::vector<Offered> Offer(const List<Ref<PlayerReward>>& rewards) {
  std::vector<Offered> all;
  for (const auto& reward : rewards)
    all.emplace_back(reward->reward_id_, reward->reward_type_, reward->reward_count_);
  return all;
}

void TellSnatch(Game& game, bool withDetails) {
  bool isHeld = IsHeld(game, ActivityType_Snatch);
  Run run = RunOf(game, ActivityType_Snatch);
  auto log = Snatching(game);
  int id = IdOf(ActivityType_Snatch), state = isHeld;
  std::int64_t begin = Whole(run.begin), end = Whole(run.end), now = Whole(game.Now());
  if (!withDetails) return SendMessage(game, 19, id, state, log->times, log->lucky, begin, end, now);
  std::vector<std::tuple<int, int>> chests;
  std::vector<std::tuple<int, std::vector<Offered>>> awards;
  auto ring = List<Ref<PlayerReward>>::New();
  // Prize 0 is the grand one: it is left out of the ring and told on its own at the end. In
  // awards, 0 stands for the ring, and the chests follow under their own numbers.
  for (int i = 1; i < treasures.Count(); ++i) ring.Add(treasures[i]);
  awards.emplace_back(0, Offer(ring));
  for (const Ref<SnatchChestRow>& row : snatchChests.GetAll()) {
    chests.emplace_back(row->chest, log->chests[row->chest - 1]);
    awards.emplace_back(row->chest, Offer(RewardsAt(row->rewards)));
  }
  std::vector<std::tuple<int, int, float>> prices{{1, ECostType_Money, priceOfOne},
                                                  {10, ECostType_Money, priceOfTen}};
  SendMessage(game, 18, id, state, log->times, log->lucky, begin, end, now, chests, prices, awards,
              Offer({treasures[0]})[0]);
}

Verb requestSnatchInfo("requestSnatchInfo", [](Game& game, Words& words) {
  int request = words.IntOr(Details);
  // Only the details need a running activity; any other request gets the summary, which says
  // whether it is held.
  if (request == Details && !IsHeld(game, ActivityType_Snatch)) Refuse(closed);
  TellSnatch(game, request == Details);
});

Verb requestSnatchAward("requestSnatchAward", [](Game& game, Words& words) {
  int times = words.Int();
  if (!IsHeld(game, ActivityType_Snatch) || (times != 1 && times != 10)) Refuse();
  Charge(game, {{ECostType_Money, 0, static_cast<double>(times == 1 ? priceOfOne : priceOfTen)}});
  auto log = Snatching(game);
  int luckNeeded = static_cast<int>(getGlobalVar("SnatchLuckyMax")), isGrand = 0;
  std::vector<Snatched> won;
  for (int i = 0; i < times; ++i) {
    int index = treasures.Pick();
    // Index 0, the grand prize, comes in three ways: from Pick itself, by one chance in 200, or
    // when the luck reaches SnatchLuckyMax. With that at 100 and the luck at 99, this draw makes
    // it 100 and is sure to win.
    if (++log->lucky >= luckNeeded || RandomInt(0, grandChance) == 0) index = 0;
    // Any grand prize empties the luck, and the draws after it fill it anew: if the fourth of ten
    // is the only one, 6 is told. isGrand stays set for the whole batch.
    if (!index) log->lucky = 0, isGrand = 1;
    Give(game, {treasures[index]});
    won.push_back(Described(treasures[index]));
  }
  log->times += times;
  if (times == 1) return SendMessage(game, 16, 1, log->lucky, isGrand, won[0]);
  SendMessage(game, 15, 1, log->lucky, isGrand, won);
});

Verb requestSnatchBox("requestSnatchBox", [](Game& game, Words& words) {
  Ref<SnatchChestRow> row = snatchChests.Get(words.Int());
  if (!row || !IsHeld(game, ActivityType_Snatch)) Refuse();
  auto log = Snatching(game);
  // A reference into the log, so that setting it below marks the chest there, before the rewards
  // are given.
  int& taken = log->chests[row->chest - 1];
  // A chest that is taken or not yet reached gets an answer that starts with 0 and has no list,
  // instead of a refusal.
  if (taken || log->times < row->times) return SendMessage(game, 17, 0, 0, 0);
  taken = 1;
  auto rewards = RewardsAt(row->rewards);
  Give(game, rewards);
  std::vector<Snatched> won;
  for (const auto& reward : rewards) won.push_back(Described(reward));
  SendMessage(game, 17, 1, 0, 0, won);
});

// --- The lobby shows their buttons.

void TellAll(Game& game) {
  TellCat(game, false);
  TellSnatch(game, false);
}
During newProgram(Moment::NewProgram, &TellAll);

}  // namespace

void TellRoulette(Game& game) {
  // Quiet when nothing is held, as the goal calls this too; getRouletteInfo has its own refusal
  // for that.
  if (!IsHeld(game, ActivityType_Roulette)) return;
  std::vector<Ref<PlayerReward>> rewards;
  for (int i = 0; i < wheel.Count(); ++i) rewards.push_back(wheel[i]);
  double left = RunOf(game, ActivityType_Roulette).end - game.Now();
  Raise::handleRouletteActivityInfo(game.Client(), static_cast<int>(left), recharged.Of(game)[0].count,
                                    NeededForSpin(game), static_cast<int>(rewards.size()), rewards);
}

/*
 * Sells rods and casts them while a timed run is held, counts what the player lands in three kinds
 * of fish, and folds the counts into one number that contestants are ranked by. The player's
 * counts are stored, while a rival's are worked out from the run and the person whenever they are
 * asked for. The commands reach the player's record through Now, which fills its lists before they
 * are indexed. End is handed to the log of contests and turns a finished contest into a place and
 * its reward.
 */
#include "clientdll/minigames/fishing/FishingContest.h"

#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "abi/KnownRows.h"
#include "abi/LotteryRecords.h"
#include "abi/MinigameRecords.h"
#include "abi/MinigameResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/common/Places.h"
#include "clientdll/activities/common/Runs.h"
#include "clientdll/items/bag/Bag.h"
#include "clientdll/raise/Activity.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/minigames/fishing/FishingContest.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/minigames/fishing/FishingContest.inc"

using namespace GameClient;

namespace {

constexpr int contestKinds = 3, firstFish = firstContestFish, mostOfKind = 999;
constexpr double ofKind = catchesOfKind;  // each kind's place in the figure

Table<SGatherFishTable> rods("contest-rods", {"guid_"});
Table<ContestCatch> catches("contest-catches", {"rod", "item"});
Table<SActivityGodCardTopListReward> places("contest-places", {"id_"});

Run ContestRun(Game& game) {
  return RunOf(game, ActivityType_TimeLimitFish);
}
bool IsOn(Game& game) {
  return IsHeld(game, ActivityType_TimeLimitFish);
}

// Reads the counts as digits in base ofKind, the lowest kind first: 4, 2 and 1 give 4 + 2 * ofKind
// + ofKind * ofKind. A higher kind outweighs the lower ones only while their counts stay below
// ofKind.
double Figure(const std::vector<int>& fish) {
  return fish[0] + fish[1] * ofKind + fish[2] * ofKind * ofKind;
}

// A rival's catch is made up from his zeal and the part he has done. A zeal of 10.5 makes eager 10
// and lucky 8 (17 * 0.5, cut), so the full counts are 14, 10 and 3; at a part of 0.5 they are 7, 5
// and 1.
double CaughtBy(Game& game, const Contest& contest, const Person& person) {
  double part = DoneAfter(ShareOver(game, contest), person);
  double zeal = 23 * ZealIn(game, contest.run, person);
  int eager = static_cast<int>(zeal), lucky = static_cast<int>(17 * (zeal - eager));
  // The last one comes a while before the end: what stands then is what counts.
  auto some = [&](int most) { return static_cast<int>(part * (most + 0.5)); };
  return Figure({some(4 + eager), some(2 + lucky), some((eager + lucky) / 6)});
}

double CaughtBy(const Contest& contest) {
  return Figure({contest.fish[0], contest.fish[1], contest.fish[2]});
}

// The rivals are figured for the contest that is passed in, not for the current one. A place
// without a row in the table gets nothing.
void End(Game& game, const Contest& last) {
  int place = PlaceAmong(CaughtBy(last), [&](const Person& person) { return CaughtBy(game, last, person); });
  if (auto row = places.Get(place))
    RewardPlace(game, "釣り大会の世話役", "釣り大会", place,
                {RewardOf({row->item_type_, row->item_id_, static_cast<double>(row->num_)})});
}

const LogOf<Contest> contests(ActivityType_TimeLimitFish, &End);
// Both lists grow together to three entries, since other methods index them without a test. A
// record that has them already stays as it is.
Ref<Contest> Now(Game& game) {
  auto contest = contests(game);
  while (contest->fish.Count() < contestKinds) {
    contest->fish.Add(0);
    contest->bought.Add(0);
  }
  return contest;
}

void TellContest(Game& game) {
  using enum ETimeLimitFishingState;
  auto contest = Now(game);
  auto end = static_cast<std::int64_t>(ContestRun(game).end);
  Raise::handleGatherFishStatus(game.Client(), ToInt(IsOn(game) ? eRunning : eClose), end, end,
                                contest->bought[0], contest->bought[1], contest->fish[0], contest->fish[1],
                                contest->fish[2]);
}

Verb getStatus("playerTimeLimitFishAct", [](Game& game, Words&) { TellContest(game); });
During newProgram(Moment::NewProgram, &TellContest);

// Takes the next word, so it must run before the others are read. Refuse doesn't come back, and
// callers use the row untested.
Ref<SGatherFishTable> RodFrom(Words& words) {
  auto rod = rods.Get(words.Int());
  if (!rod) Refuse();
  return rod;
}

// Each further one of a day costs more.
int PriceOf(const SGatherFishTable& rod, int count, int bought) {
  // With a cost of 10, an addition of 2, 4 bought before and 3 wanted, this is 3 * 18 + 6 = 60,
  // the same as 18 + 20 + 22. The halving is exact, as count * (count - 1) is even.
  return count * (rod.cost_count_ + rod.cost_add_ * bought) + rod.cost_add_ * count * (count - 1) / 2;
}

Verb buyRods("playerTimeLimitFishBuy", [](Game& game, Words& words) {
  auto rod = RodFrom(words);
  int count = words.Int();
  auto contest = Now(game);
  // A reference into the list, so that the += below is kept. Rod guids count from 1.
  int& bought = contest->bought[rod->guid_ - 1];
  if (!IsOn(game) || count < 1 || count > mostContestRods) Refuse("釣り大会は開かれていません");
  // The price depends on those bought before, so the count goes up only afterwards.
  Charge(game, {{rod->cost_type_, 0, static_cast<double>(PriceOf(*rod, count, bought))}});
  bought += count;
  Give(game, {ERewardType_Item, rod->item_id_, static_cast<double>(count)});
  TellContest(game);
  Raise::handleGatherFishBuyRes(game.Client(), rod->guid_, count, 1);
});

// Each weight of this rod's rows is taken off the number until it falls below zero. With weights
// 70, 25 and 5, a drawn 80 goes to 10, then to -15, and the second row wins. If the weights don't
// use the number up, the last row stands.
int Draw(int rod) {
  int drawn = RandomInt(0, 100);
  int item = 0;
  for (const Ref<ContestCatch>& row : catches.GetAll()) {
    if (row->rod != rod) continue;
    item = row->item;
    if ((drawn -= row->weight) < 0) break;
  }
  return item;
}

// Each cast takes a rod, whatever comes of it.
Verb fish("playerTimeLimitFishFish", [](Game& game, Words& words) {
  auto rod = RodFrom(words);
  bool isHit = words.Int() == 1;
  auto answer = [&](int result, const List<Ref<PlayerReward>>& rewards) {
    Raise::handleGatherFishFishRes(game.Client(), rod->guid_, result, rewards.Count(), rewards);
  };
  auto contest = Now(game);
  // Tested before the charge, so a cast after the end costs no rod.
  if (!IsOn(game)) return answer(FishCatch::ContestIsOver, List<Ref<PlayerReward>>::New());
  Charge(game, {{ECostType_Item, rod->item_id_, 1}});
  if (!isHit) return answer(FishCatch::Missed, List<Ref<PlayerReward>>::New());
  int item = Draw(rod->guid_), kind = item - firstFish;
  // Only the three items from firstFish on count for the contest; another item is still given as a
  // reward.
  if (kind >= 0 && kind < contestKinds) contest->fish[kind] = std::min(contest->fish[kind] + 1, mostOfKind);
  List<Ref<PlayerReward>> rewards = {RewardOf({ERewardType_Item, item, 1})};
  Give(game, rewards);
  TellContest(game);
  answer(FishCatch::Caught, rewards);
});

}  // namespace

double CaughtInContest(Game& game) {
  return CaughtBy(*Now(game));
}
double CaughtInContest(Game& game, const Person& person) {
  return CaughtBy(game, *Now(game), person);
}

// --- What the client asks.

int getGatherFishTableDataIds(Slots<int, 500> guids) {
  return rods.FillIds(guids);
}
Address getGatherFishTableData(int guid) {
  return rods.At(guid);
}
// Uses the same formula as the purchase, so the price shown and the price charged agree. An
// unknown rod costs 0.
int getGatherFishFishCostCount(int id, int count, int day_buy_time) {
  auto rod = rods.Get(id);
  return rod ? PriceOf(*rod, count, day_buy_time) : 0;
}
Address getFishTopListData(int guid) {
  return places.At(guid);
}

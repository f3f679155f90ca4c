// Treasures to snatch. The grand prize comes at the latest when the luck is full.
#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/activities/common/ActivityList.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/common/Runs.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/activities/lots/Prizes.h"
#include "clientdll/items/bag/Goods.h"
#include "engine/base/Numbers.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/lots/Snatch.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/lots/Snatch.inc"

using namespace GameClient;

namespace {

constexpr int priceOfOne = 4, priceOfTen = 40, grandChance = 200;  // one of so many

Prizes treasures("snatch");
Table<SnatchChestRow> snatchChests("snatch-chests", {"chest"}, {RecordsIn<PlayerReward>("rewards")});

// The luck stays for the next time.
void EndSnatch(Game& game, const SnatchLog& last) {
  // Only the luck is copied into the log that follows; the old one is read here for the last time
  // to settle its chests.
  game.Of<SnatchLog>()->lucky = last.lucky;
  auto rewards = List<Ref<PlayerReward>>::New();
  for (const Ref<SnatchChestRow>& row : snatchChests.GetAll()) {
    // Chests are numbered from 1 and their marks from 0, so chest 3 is marked in chests[2]. What
    // was earned by the number of snatches but not opened is sent after the end.
    if (last.times >= row->times && !last.chests[row->chest - 1]) rewards.AddRange(RewardsAt(row->rewards));
  }
  SendForgotten(game, ActivityType_Snatch, rewards);
}
const LogOf<SnatchLog> Snatching(ActivityType_Snatch, &EndSnatch);

using Snatched = std::tuple<int, int, int>;
// The count is cut to a whole number here, while Offer keeps it as a float. In both the id stands
// before the type.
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
  // The short message leaves out the tables of prizes and goes out whether or not the activity is
  // held; its state field tells which.
  if (!withDetails)
    return SendMessage(game, MessageCode::SnatchTimes, id, state, log->times, log->lucky, begin, end, now);
  std::vector<std::tuple<int, int>> chests;
  std::vector<std::tuple<int, std::vector<Offered>>> awards;
  auto ring = List<Ref<PlayerReward>>::New();
  // Row 0 is the grand prize and is sent by itself at the end of the message, so the ring begins
  // with row 1.
  for (int i = 1; i < treasures.Count(); ++i) ring.Add(treasures[i]);
  // Key 0 stands for the ring; the chests follow under their own numbers, which start at 1.
  awards.emplace_back(0, Offer(ring));
  for (const Ref<SnatchChestRow>& row : snatchChests.GetAll()) {
    chests.emplace_back(row->chest, log->chests[row->chest - 1]);
    awards.emplace_back(row->chest, Offer(RewardsAt(row->rewards)));
  }
  std::vector<std::tuple<int, int, float>> prices{{1, ECostType_Money, priceOfOne},
                                                  {10, ECostType_Money, priceOfTen}};
  SendMessage(game, MessageCode::Snatch, id, state, log->times, log->lucky, begin, end, now, chests, prices,
              awards, Offer({treasures[0]})[0]);
}

Verb requestSnatchInfo("requestSnatchInfo", [](Game& game, Words& words) {
  enum Request { Summary, Details };
  // A request without a number asks for the details.
  int request = words.IntOr(Details);
  if (request == Details && !IsHeld(game, ActivityType_Snatch)) Refuse("今は開かれていません");
  TellSnatch(game, request == Details);
});

Verb requestSnatchAward("requestSnatchAward", [](Game& game, Words& words) {
  int times = words.Int();
  if (!IsHeld(game, ActivityType_Snatch) || (times != 1 && times != 10)) Refuse();
  // The cast is needed: within braces, an int chosen at run time does not turn into a double by
  // itself.
  Charge(game, {{ECostType_Money, 0, static_cast<double>(times == 1 ? priceOfOne : priceOfTen)}});
  auto log = Snatching(game);
  int luckNeeded = static_cast<int>(getGlobalVar("SnatchLuckyMax")), isGrand = 0;
  std::vector<Snatched> won;
  for (int i = 0; i < times; ++i) {
    int index = treasures.Pick();
    // Luck rises before it is compared: if 50 were needed, a luck of 49 becomes 50 and forces row
    // 0. The extra draw can turn any pick into the grand prize too.
    if (++log->lucky >= luckNeeded || RandomInt(0, grandChance) == 0) index = 0;
    // Clears the luck however row 0 came about, also by a plain Pick. In a set of ten the flag
    // stays set while luck grows again: a grand prize on the seventh leaves a luck of 3.
    if (!index) log->lucky = 0, isGrand = 1;
    Give(game, {treasures[index]});
    won.push_back(Described(treasures[index]));
  }
  // Added once for the whole set; the chests are earned by this number.
  log->times += times;
  if (times == 1)
    return SendMessage(game, MessageCode::SnatchedOne, ActivityResult::Done, log->lucky, isGrand, won[0]);
  // The client gets a list for ten and a bare prize for one, under different message codes.
  SendMessage(game, MessageCode::SnatchedMany, ActivityResult::Done, log->lucky, isGrand, won);
});

Verb requestSnatchBox("requestSnatchBox", [](Game& game, Words& words) {
  Ref<SnatchChestRow> row = snatchChests.Get(words.Int());
  if (!row || !IsHeld(game, ActivityType_Snatch)) Refuse();
  auto log = Snatching(game);
  // A reference into the log, so that setting it below marks the chest as opened.
  int& taken = log->chests[row->chest - 1];
  // Answered with a result of its own and not by Refuse, so the client still receives a
  // SnatchChest message.
  if (taken || log->times < row->times)
    return SendMessage(game, MessageCode::SnatchChest, ActivityResult::Refused, 0, 0);
  taken = 1;
  auto rewards = RewardsAt(row->rewards);
  Give(game, rewards);
  std::vector<Snatched> won;
  for (const auto& reward : rewards) won.push_back(Described(reward));
  SendMessage(game, MessageCode::SnatchChest, ActivityResult::Done, 0, 0, won);
});

During snatchStart(Moment::NewProgram,
                   [](Game& game) { TellSnatch(game, false); });  // its button in the lobby

}  // namespace

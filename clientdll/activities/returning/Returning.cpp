/*
 * Notices when a player comes back after seven days or more and runs the tasks, privileges,
 * currency and friend bonds that follow. ReturnOf compares the stored last day with today and
 * starts a new return when the gap is long enough; most queries go through it, and the calendar
 * decides whether the feast is held. Goals keep the progress of the tasks, while recharges feed a
 * ladder of days. TellWhole sends the full state on arrival, on a new day, after a recharge and on
 * request; TellProgress sends a single goal.
 */
#include "clientdll/activities/returning/Returning.h"

#include <algorithm>

#include "abi/ActivityEnums.h"
#include "abi/ActivityResults.h"
#include "abi/BattleEnums.h"
#include "abi/ItemEnums.h"
#include "abi/SocialRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Message.h"
#include "clientdll/Rows.h"
#include "clientdll/Tables.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/common/Operations.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/activities/recharge/Recharge.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/minigames/slots/SlotMachine.h"
#include "clientdll/raise/Friends.h"
#include "clientdll/social/friends/Friends.h"
#include "engine/base/Numbers.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/returning/Returning.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/returning/Returning.inc"

using namespace GameClient;

namespace {

// The first starts a return, the second opens the privileges in IsBackAfterLong, and the third is
// only told to the client.
constexpr int shortAway = 7, longAway = 14, longestAway = 30;  // days
// FindsDouble tests stages against this list, while the client is told doubledSystems. A mode
// added to one needs its counterpart in the other, or the client shows something else than what is
// given.
constexpr int doubledStages[] = {ESceneType_SkillActivity, ESceneType_GeneralStore, ESceneType_Stone,
                                 ESceneType_GeneralStory};
constexpr int doubledSystems[] = {ELimitSystemType_SkillActivity, ELimitSystemType_EquipActivity,
                                  ELimitSystemType_RuneActivity, ELimitSystemType_GeneralStory};

Table<ReturnTaskRow> rows("return-tasks", {"guid"},
                          {NamesIn<Deed>("deed"), RecordsIn<PlayerReward>("rewards")});

// Every call also stores today as the last day, so a second call on the same day sees a gap of 0
// and cannot start the return again. With last day 100, a call on day 106 changes nothing else,
// while one on day 107 starts a return with away 7. A last day of 0 means there is none to compare
// with. The bond and charged_on are kept across returns.
Ref<Return> ReturnOf(Game& game) {
  auto known = game.Of<Return>();
  int last = std::exchange(known->last_day, game.Today());
  if (!last || game.Today() - last < shortAway) return known;
  known->day = game.Today();
  known->away = game.Today() - last;
  known->chests = false;
  known->called.Clear();
  return known;
}

// --- Tasks, privileges and a ladder of days with a recharge. All of them are goals.

constexpr int leastRecharge = 50;  // that makes such a day

Goal GoalOf(const ReturnTaskRow& row) {
  return {row.guid, row.deed, 0, row.target, RewardsAt(row.rewards)};
}
// Declared ahead because goals needs its address, while its body needs CountOf, which in turn
// reads goals.
void TellProgress(Game& game, const Goal& goal);
Goals goals(ActivityType_BackFlow, rows, &GoalOf, &TellProgress);

// The days have no counter of their own: the goals with this deed count them, and the highest
// count is taken. Without such a goal the result is 0.
int DaysRecharged(Game& game) {
  int days = 0;
  for (const Goal& goal : goals.Of(game)) {
    if (goal.deed == Deed::ChargeDays) days = std::max(days, goal.count);
  }
  return days;
}

bool HasCharged(Game& game) {  // enough of it, today
  return ReturnOf(game)->charged_on == game.Today();
}
// Counts a day once, when its total reaches 50: after packs of 30 and 30 the first call stops at
// 30, the second notes the day at 60, and a third is stopped by HasCharged. The day is marked
// before Note, so a progress message sent from there already shows today as charged.
OnRecharge noteDay([](Game& game, int) {
  if (HasCharged(game) || RechargedToday(game) < leastRecharge) return;
  ReturnOf(game)->charged_on = game.Today();
  Note(game, Deed::ChargeDays);
});

// Rungs of the ladder show diamonds instead of days. With two days charged and none today, the
// rung with target 3 shows today's diamonds, rungs 1 and 2 show the full 50, and rung 4 shows 0.
// Once today counts, the days become 3 and the added 1 falls away, so rung 3 remains today's.
int CountOf(Game& game, const ReturnTaskRow& row, const Goal& goal) {
  if (row.tab != ReturnNews::Ladder) return goal.count;
  bool isForToday = goal.target == DaysRecharged(game) + !HasCharged(game);
  return isForToday ? RechargedToday(game) : goal.state == Goal::Open ? 0 : leastRecharge;
}

// --- What the client is told, as parts of one message.

template <class... T>
void Send(Game& game, ReturnNews::Part part, const T&... values) {
  SendMessage(game, MessageCode::ReturningPlayer, part, values...);
}

using Numbers = std::vector<std::tuple<int, int>>;
constexpr int ladderKey = 9;  // of what is counted for it

void TellProgress(Game& game, const Goal& goal) {
  Send(game, ReturnNews::Progress, 1, goal.id, static_cast<std::uint8_t>(goal.state),
       CountOf(game, *rows.Get(goal.id), goal), ladderKey, DaysRecharged(game),
       static_cast<int>(HasCharged(game)));
}

ByteWriter Told(Game& game, const ReturnTaskRow& row, const Goal& goal) {
  auto byte = [](int value) { return static_cast<std::uint8_t>(value); };
  std::vector<std::tuple<int, int, int>> rewards;
  for (auto reward : goal.rewards)
    rewards.emplace_back(reward->reward_type_, reward->reward_id_, static_cast<int>(reward->reward_count_));
  // A place whose name is not in the enumeration becomes None instead of failing.
  auto place = ParseEnum<ELimitSystemType>(PlaceOf(row.deed).View()).value_or(ELimitSystemType_None);
  ByteWriter bytes;
  // The order and the types of these values make up the layout of an entry, so a byte turned into
  // an int would shift all that follows.
  message_detail::Write(
      bytes,
      std::tuple{byte(row.guid), 0, 0, CountOf(game, row, goal), byte(goal.state), byte(0), byte(row.tab),
                 byte(row.page), byte(row.step), row.tab == ReturnNews::Ladder ? leastRecharge : row.target,
                 row.away, row.tab_name, row.page_name, static_cast<int>(row.tab == ReturnNews::Tasks),
                 ToInt(place), static_cast<int>(row.tab != ReturnNews::Tasks), rewards, row.text});
  return bytes;
}

void TellWhole(Game& game) {
  auto known = ReturnOf(game);
  // Day 0 means no return has begun, so such a player is told nothing, not even the end.
  if (!known->day) return;
  if (!IsHeld(game, ActivityType_BackFlow)) return Send(game, ReturnNews::End, 0);
  constexpr int noItem = 0, freeSpins = 1;
  std::vector<ByteWriter> entries;
  auto all = goals.Of(game);
  for (const Goal& goal : all) entries.push_back(Told(game, *rows.Get(goal.id), goal));
  auto friendBound = PersonOf(known->bound);
  Send(
      game, ReturnNews::Whole, friendBound ? friendBound->name : Text(""),
      std::tuple{1, shortAway, shortAway, longAway, longestAway, noItem, noItem, halfPricedResets, freeSpins},
      1.f, known->away, static_cast<std::int64_t>(RunOf(game, ActivityType_BackFlow).end),
      static_cast<std::uint8_t>(known->chests), static_cast<std::uint8_t>(SlotResetsToday(game)),
      std::vector<int>(std::begin(doubledSystems), std::end(doubledSystems)),
      Numbers{{ladderKey, DaysRecharged(game)}}, Numbers{{ladderKey, HasCharged(game)}}, entries);
}
During arrive(Moment::Arrival, &TellWhole);
During newDay(Moment::NewDay, &TellWhole);
// Registered after noteDay in the same file and therefore called after it, so the message already
// includes a day that this recharge completed.
OnRecharge tellToday([](Game& game, int) { TellWhole(game); });

void TellShopTips(Game& game) {
  constexpr int goods[] = {30020, 30032, 30031, 30018};  // all of them are sold there
  ByteWriter told;
  told.Write(static_cast<std::uint8_t>(std::size(goods)));
  // RandomInt leaves out its upper bound, so the index stays within the list, which must not be
  // empty.
  for (int item : goods)
    told.WriteText(Str(People()[RandomInt(0, People().Count())]->name, "さんが", items.Get(item)->itemName_,
                       "を引き換えました"));
  Send(game, ReturnNews::ShopTips, told);
}

// Several can be taken at once; each is answered.
void Take(Game& game, Words& words) {
  if (!IsHeld(game, ActivityType_BackFlow)) Refuse();
  std::vector<std::tuple<int, int, int>> answers;
  while (!words.AtEnd()) {
    int id = words.Int();
    Ref<ReturnTaskRow> row = rows.Get(id);
    auto all = goals.Of(game);
    auto goal = std::find_if(all.begin(), all.end(), [=](const Goal& goal) { return goal.id == id; });
    // The row is tested first, so an unknown id is refused before the goal is read. A row with
    // away 14 stays closed to someone who was gone for ten days, even if its goal is reached.
    bool isGiven = row && row->away <= ReturnOf(game)->away && goal->state == Goal::Reached;
    if (isGiven) goals.Take(game, id);
    answers.emplace_back(id, isGiven ? ActivityResult::Done : ActivityResult::Refused,
                         isGiven ? Goal::Taken : Goal::Open);
  }
  Send(game, ReturnNews::Rewards, answers);
}

Operations operations(ActivityType_BackFlow, [](Game& game, int operation, Words& words) {
  // The order gives the numbers the client sends, from 0 to 3.
  enum Operation { TakeRewards, OpenShop, UsePrivilege, TellAnew };
  if (operation == TakeRewards) return Take(game, words);
  if (operation == OpenShop) return TellShopTips(game);
  if (operation == TellAnew) return TellWhole(game);
  if (operation != UsePrivilege) Refuse();
  Goal privilege = goals.Take(game, words.Int());
  Send(game, ReturnNews::Privilege, privilege.id, static_cast<std::uint8_t>(privilege.state));
});

// --- The currency.

double CreditOf(Game& game, int) {
  return game.Player()->backflow_credit_;
}
// Serves gains and payments alike, by the sign of the amount; fractions are cut off. The message
// carries the new balance, not the difference.
void ChangeCredit(Game& game, int, double by) {
  game.Player()->backflow_credit_ += static_cast<int>(by);
  game.Show();
  SendMessage(game, MessageCode::ReturnCredit, game.Player()->backflow_credit_);
}
Kind credit(ERewardType_BackflowCredit, ECostType_BackflowCredit, &CreditOf, &ChangeCredit);

// The only shop that takes it closes with the feast: what is left comes as something of use.
During lastDayIsOver(Moment::NewDay, [](Game& game) {
  double left = CreditOf(game, 0);
  // Nothing is sent while the run goes on or when no credit is left.
  if (!left || RunOf(game, ActivityType_BackFlow).end > game.Now()) return;  // a clock may be behind
  // Taken away before the message is sent, so the next new day finds 0 and does not send it again.
  // The amount was read beforehand for that reason.
  ChangeCredit(game, 0, -left);
  SendForgotten(game, ActivityType_BackFlow, {RewardOf({ERewardType_BackflowCredit, 0, left})});
});

// --- Friends who have been away themselves: asked to come back, and one to make a bond with.

constexpr int forCalling = 20, forBond = 100;

List<Ref<Person>> FriendsAway() {
  return People().FindAll([](const Ref<Person>& person) { return HasStopped(*person); });
}
// Searches only friends who are away, so the name of an active one finds nobody and friendCallback
// refuses it.
Ref<Person> FriendAway(const Text& name) {
  return FriendsAway().Find([&](const Ref<Person>& person) { return person->name == name; });
}
void TellFriends(Game& game) {
  if (!IsHeld(game, ActivityType_BackFlow)) return;
  for (const Ref<Person>& person : FriendsAway()) {
    auto info = Describe(game, *person);
    info->can_callback = !IsCalledBack(game, *person);
    Raise::handleUpdateLumoFriends(game.Client(), info);
  }
}
During tellFriends(Moment::Arrival, &TellFriends);
During tellFriendsAnew(Moment::NewDay, &TellFriends);

Verb callBack("friendCallback", [](Game& game, Words& words) {
  Ref<Person> person = FriendAway(words.Rest());
  auto called = ReturnOf(game)->called;
  if (!person || called.Contains(person->id) || !IsHeld(game, ActivityType_BackFlow)) Refuse();
  // Added before TellFriends, which then reports that this friend can no longer be called. The
  // entry stays until the next return clears the list.
  called.Add(person->id);
  Give(game, {ERewardType_BackflowCredit, 0, forCalling});
  SendMessage(game, MessageCode::FriendCalledBack, ActivityResult::Done, person->name, Str(person->id));
  TellFriends(game);
});

// A friend's code is the number behind the name.
Ref<Person> PersonWithCode(const Text& code) {
  // Compared as text, so a code with leading zeros does not match.
  return FriendsAway().Find([&](const Ref<Person>& person) { return Str(person->id) == code; });
}
Verb findFriend("friendBindQuery", [](Game& game, Words& words) {
  Ref<Person> person = PersonWithCode(words.Rest());
  SendMessage(game, MessageCode::FriendFound, person ? person->name : Text(""),
              person ? person->name : Text(""), person ? LevelOf(game, *person) : 0,
              person ? HeadOf(game, *person) : 0);
});
Verb bindFriend("friendBind", [](Game& game, Words& words) {
  Ref<Person> person = PersonWithCode(words.Word());
  auto known = ReturnOf(game);
  // One bond is allowed, and a new return does not lift it. The name sent below is read after this
  // step, so a refusal for an existing bond still names the friend who holds it.
  bool isBound = person && !known->bound && IsHeld(game, ActivityType_BackFlow);
  if (isBound) {
    known->bound = person->id;
    Give(game, {ERewardType_BackflowCredit, 0, forBond});
  }
  auto bound = PersonOf(known->bound);
  SendMessage(game, MessageCode::FriendBond, isBound ? ActivityResult::Done : ActivityResult::Refused,
              bound ? bound->name : Text(""));
});

}  // namespace

int DayOfReturn(Game& game) {
  return ReturnOf(game)->day;
}
// Reads the record directly, so unlike the other queries here it neither stores today as the last
// day nor starts a return.
bool IsCalledBack(Game& game, const Person& person) {
  return game.Of<Return>()->called.Contains(person.id);
}
// The length of the absence stays in the record after the feast, so the calendar has to be asked
// as well.
bool IsBackAfterLong(Game& game) {
  return IsHeld(game, ActivityType_BackFlow) && ReturnOf(game)->away >= longAway;
}
bool FindsDouble(Game& game, const StageRow& stage) {
  bool isDoubled = std::find(std::begin(doubledStages), std::end(doubledStages), stage.field_type_) !=
                   std::end(doubledStages);
  return isDoubled && IsBackAfterLong(game);
}
bool HasCheapChests(Game& game) {
  return IsBackAfterLong(game) && !ReturnOf(game)->chests;
}
// Must be called once the cheap chests were used, or HasCheapChests goes on answering yes. Only a
// new return sets the flag back.
void EndCheapChests(Game& game) {
  ReturnOf(game)->chests = true;
}

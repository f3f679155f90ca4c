// Activities that only ask for something and give something for it: one table for all, though the client
// knows their rows as different records, and hears of its progress in different ways.
#include <map>

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/ActivityResults.h"
#include "abi/ItemEnums.h"
#include "abi/RechargeRecords.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Message.h"
#include "clientdll/Place.h"
#include "clientdll/activities/common/ActivityList.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/common/Operations.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/activities/recharge/SmallRecharges.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Competition.h"
#include "clientdll/raise/Welfare.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/goals/Tasks.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/goals/Tasks.inc"

using namespace GameClient;

namespace {

// Coins that grow with the player stand where the client finds other rewards.
void Grow(TaskRow& row, int level) {
  // One Place for each row id, kept for the life of the program, so growing a row again uses the
  // Place it already has.
  static auto* places = new std::map<int, Place>;
  // Rows without coins keep the rewards of the table. For the others the first slot is
  // overwritten, so nothing else may be put there: 500 coins at level 20 become a reward of 10000.
  if (!row.coins) return;
  row.rewards[0] =
      (*places)[row.id].Show(RewardOf({ERewardType_Coin, 0, static_cast<double>(row.coins * level)}));
}

// Rows start as for level 1, so a coin reward has a valid amount before GrowAll has seen a player.
Table<TaskRow> tasks("activity-tasks", {"id"}, {NamesIn<Deed>("deed"), RecordsIn<PlayerReward>("rewards")},
                     [](TaskRow& row) { Grow(row, 1); });

// Works on the shared rows themselves, so goals built later by AllOf carry the grown coins without
// knowing of the level.
void GrowAll(Game& game) {
  for (const Ref<TaskRow>& row : tasks.GetAll()) Grow(*row, game.Player()->player_level_);
}
// Amounts follow the level only at these two moments. A level gained in between leaves the coins
// as they were until the next one.
During growWhoIsBack(Moment::Return, &GrowAll);
During growWithLevel(Moment::NewProgram, &GrowAll);

// Declared ahead because goalsOf needs it, while its body needs the senders further down.
void Tell(Game& game, ActivityType type, const Goal& goal);

// The type is a template argument because Goals wants a function without parameters. Count and
// state keep their defaults, nothing done and Open: how far the player is does not come from the
// rows.
template <int type>
std::vector<Goal> AllOf() {
  std::vector<Goal> goals;
  for (const Ref<TaskRow>& row : tasks.GetAll()) {
    if (row->activity == type)
      goals.push_back({row->id, row->deed, row->stage, row->target, RewardsAt(row->rewards)});
  }
  return goals;
}

// One Goals for each activity. The type has to be a template argument here too, since Tell is a
// plain function pointer and its lambda can capture nothing.
template <int type>
Goals goalsOf(static_cast<ActivityType>(type), &AllOf<type>,
              [](Game& game, const Goal& goal) { Tell(game, static_cast<ActivityType>(type), goal); });

// Naming goalsOf here is what brings each one into being. Only addresses are stored, so it does
// not matter which is constructed first. Rows for a further activity are not enough by themselves:
// without an entry here, Find refuses it.
const std::map<int, Goals*> all = {
    {ActivityType_Lottery, &goalsOf<ActivityType_Lottery>},
    {ActivityType_LargeCharge, &goalsOf<ActivityType_LargeCharge>},
    {ActivityType_PhysicalPreferential, &goalsOf<ActivityType_PhysicalPreferential>},
    {ActivityType_GrandGift, &goalsOf<ActivityType_GrandGift>},
    {ActivityType_ConsumeAccumulated, &goalsOf<ActivityType_ConsumeAccumulated>},
    {ActivityType_WelfareMonday, &goalsOf<ActivityType_WelfareMonday>},
    {ActivityType_WeekendReward, &goalsOf<ActivityType_WeekendReward>},
    {ActivityType_TimeLimitedLogin, &goalsOf<ActivityType_TimeLimitedLogin>},
    {ActivityType_SportsGift, &goalsOf<ActivityType_SportsGift>},
    {ActivityType_BattleTrials, &goalsOf<ActivityType_BattleTrials>},
    {ActivityType_ExpendedPlayerPoint, &goalsOf<ActivityType_ExpendedPlayerPoint>},
    {ActivityType_Spurt, &goalsOf<ActivityType_Spurt>},
    {ActivityType_FortuneGift, &goalsOf<ActivityType_FortuneGift>},
    {ActivityType_ConsumeGift, &goalsOf<ActivityType_ConsumeGift>},
    {ActivityType_RechargeGift, &goalsOf<ActivityType_RechargeGift>},
    {ActivityType_SingleConsume, &goalsOf<ActivityType_SingleConsume>},
    {ActivityType_DailyVip, &goalsOf<ActivityType_DailyVip>}};

// The type often comes straight from the client's words, so an unknown one is refused. Refuse must
// not return, or the line after it would read past the end of the map.
Goals& Find(int type) {
  auto goals = all.find(type);
  if (goals == all.end()) Refuse();
  return *goals->second;
}

std::int64_t EndOf(Game& game, ActivityType type) {
  return static_cast<std::int64_t>(RunOf(game, type).end);
}

// --- Those that send records: draws, stamina, a grand gift, spending.

Ref<SConsumeRewardData> ConsumeState(const Goal& goal) {
  // The value sent is the target, not the count. How far the player is goes beside these records
  // as a single number, where it is sent at all.
  auto state = New<SConsumeRewardData>();
  state->item_id_ = goal.id;
  state->consume_value_ = goal.target;
  state->status_ = goal.state;
  return state;
}

// The client takes one progress for the whole activity, so the highest count among the goals is
// sent: counts of 300, 300 and 500 are told as 500. Without goals it is 0 and the list is empty.
void TellConsume(Game& game, ActivityType type) {
  auto states = List<Ref<SConsumeRewardData>>::New();
  int most = 0;
  for (const Goal& goal : Find(type).Of(game)) {
    states.Add(ConsumeState(goal));
    most = std::max(most, goal.count);
  }
  Raise::handleConsumeTotalStatus(game.Client(), type, IsHeld(game, type), EndOf(game, type), states, most,
                                  states.Count());
}

Verb getConsumeActivityStatus("getConsumeActivityStatus", [](Game& game, Words& words) {
  auto type = static_cast<ActivityType>(words.Int());
  // PennyCharge has no Goals in the map, so Find would refuse it. It must be turned aside here,
  // and again when its rewards are taken.
  type == ActivityType_PennyCharge ? TellSmallRecharges(game) : TellConsume(game, type);
});
Verb getConsumeRewards("getConsumeRewards", [](Game& game, Words& words) {
  // The type is read before the id. Both come from the same words, so the order of these two names
  // is the order in which the client sends them.
  int type = words.Int(), id = words.Int();
  if (type == ActivityType_PennyCharge) return TakeSmallRecharge(game, id);
  Find(type).Take(game, id);
});

// --- What was recharged in all. Its states count one further, since 1 means that it is running.

void TellRecharged(Game& game) {
  auto states = List<Ref<SPlayerChargeTotalItems>>::New();
  int most = 0;
  for (const Goal& goal : Find(ActivityType_LargeCharge).Of(game)) {
    auto state = New<SPlayerChargeTotalItems>();
    state->item_id_ = goal.id;
    // The shifted state is for this list only. When a single reward is taken, Tell sends the
    // goal's state unshifted.
    state->state_ = RunningState::From(goal.state);
    state->limit_charge_ = goal.target;
    states.Add(state);
    most = std::max(most, goal.count);
  }
  // Begin and end are taken from one run, so they belong together. The end goes out twice, once by
  // itself and once beside the begin.
  Run run = RunOf(game, ActivityType_LargeCharge);
  auto begin = static_cast<std::int64_t>(run.begin), end = static_cast<std::int64_t>(run.end);
  Raise::handlePlayerChargeTotalItems(game.Client(), 0, IsHeld(game, ActivityType_LargeCharge), most, end,
                                      states.Count(), states, begin, end);
}
Verb getChargeTotalItems("getChargeTotalItems", [](Game& game, Words&) { TellRecharged(game); });
Verb getChargeTotalReward("getChargeTotalReward", [](Game& game, Words& words) {
  Find(ActivityType_LargeCharge).Take(game, words.Int());
});

// --- Monday and the weekend.

void TellMonday(Game& game, ActivityType type) {
  // The goals are fetched once, so the number announced at the beginning is the number of single
  // calls that follow. The calls must stay in this order: begin, one for each goal, end.
  auto goals = Find(type).Of(game);
  Raise::handleBeginMondayWelfareStatus(game.Client(), EndOf(game, type), type, IsHeld(game, type), 0,
                                        static_cast<int>(goals.size()));
  for (const Goal& goal : goals)
    Raise::handleSingleMondayWelfareStatus(game.Client(), goal.id, ToInt(goal.deed), goal.state, goal.count);
  Raise::handleEndMondayWelfareStatus(game.Client());
}
Verb getWelfareMondayStatus("getWelfareMondayStatus", [](Game& game, Words& words) {
  TellMonday(game, static_cast<ActivityType>(words.Int()));
});
Verb requestWelfareMondayItem("requestWelfareMondayItem", [](Game& game, Words& words) {
  int type = words.Int();
  Find(type).Take(game, words.Int());
});

// --- Seven chests, each for a day on which the player comes.

void TellTimedLogin(Game& game) {
  auto states = List<Ref<STimeLimitedLoginState>>::New();
  int days = 0;
  for (const Goal& goal : Find(ActivityType_TimeLimitedLogin).Of(game)) {
    auto state = New<STimeLimitedLoginState>();
    // The goal's id is sent as the day, so the rows of this activity must have the day's number as
    // their id. The target is not sent.
    state->days_ = goal.id;
    state->state_ = goal.state;
    states.Add(state);
    // The days the player has come are the highest count of any chest, told once for all of them.
    days = std::max(days, goal.count);
  }
  Raise::handleTimeLimitedLoginStatus(game.Client(), IsHeld(game, ActivityType_TimeLimitedLogin),
                                      EndOf(game, ActivityType_TimeLimitedLogin), days, states,
                                      states.Count());
}
Verb timeLimitedLoginRequest("timeLimitedLoginRequest", [](Game& game, Words&) { TellTimedLogin(game); });
Verb timeLimitedLoginReward("timeLimitedLoginReward", [](Game& game, Words& words) {
  Find(ActivityType_TimeLimitedLogin).Take(game, words.Int());
});
During tasksDay(Moment::NewDay, &TellTimedLogin);  // only then: the chests present themselves each time

// --- Those that come as messages: id, state, count, target.

using Entry = std::tuple<int, int, int, int>;

// The order of the fields is the order in the message. Goal 7 with 3 of 5 done goes as 7, its
// state, 3, 5. The state is not shifted here, unlike in WriteTarget.
Entry EntryOf(const Goal& goal) {
  return {goal.id, goal.state, goal.count, goal.target};
}
// Sent even when the activity is not held, with 0 as its flag, so that the client can tell that it
// is over.
void TellEntries(Game& game, MessageCode::Kind message, ActivityType type) {
  std::vector<Entry> entries;
  for (const Goal& goal : Find(type).Of(game)) entries.push_back(EntryOf(goal));
  SendMessage(game, message, ToInt(type), static_cast<int>(IsHeld(game, type)), EndOf(game, type), entries);
}

Verb getCompetitiveActivityInfo("getCompetitiveActivityInfo", [](Game& game, Words& words) {
  // A request without a type gets no answer. This has to be asked before reading, since there is
  // no word to read.
  if (words.AtEnd()) return;
  TellEntries(game, MessageCode::Contests, static_cast<ActivityType>(words.Int()));
});
Verb getContestReward("getActivityReward", [](Game& game, Words& words) {
  int type = words.Int();
  Find(type).Take(game, words.Int());
});
Verb requestSpurtInfo("requestSpurtInfo",
                      [](Game& game, Words&) { TellEntries(game, MessageCode::Spurt, ActivityType_Spurt); });
Verb getRewardByIndex("getRewardByIndex",
                      [](Game& game, Words& words) { Find(ActivityType_Spurt).Take(game, words.Int()); });
Verb getRechargeActivityInfo("GetRechargeActivityInfo", [](Game& game, Words&) {
  TellEntries(game, MessageCode::RechargeGifts, ActivityType_RechargeGift);
});
// Unlike getRewardByIndex, which is sent an id alone, this one gets the type first and then the
// id.
Verb getRechargeRewardByIndex("GetRechargeRewardByIndex", [](Game& game, Words& words) {
  int type = words.Int();
  Find(type).Take(game, words.Int());
});

// --- Those with targets, which share one message. Their states begin with 1.

void WriteTarget(ByteWriter& bytes, ActivityType type, const Goal& goal) {
  // The id and the count are written as whole ints, the state as a single byte. The client reads
  // by position, so neither order nor width may change.
  bytes.Write(goal.id).Write(goal.count).Write(static_cast<std::uint8_t>(RunningState::From(goal.state)));
  // Only this activity's entries are longer, by one int: 1 once the reward is taken, otherwise 0.
  // It goes with the limit of 1 that getSingleConsumeData puts in the row.
  if (type == ActivityType_SingleConsume)
    bytes.Write<int>(goal.state == Goal::Taken);  // how often it was taken
}
// The entries are written first and sent behind their number. That number is one byte, so an
// activity can have at most 255 goals here.
void TellTargets(Game& game, ActivityType type) {
  auto goals = Find(type).Of(game);
  ByteWriter bytes;
  for (const Goal& goal : goals) WriteTarget(bytes, type, goal);
  SendMessage(game, MessageCode::OneTarget, ToInt(type), IdOf(type), TargetNews::All,
              static_cast<int>(IsHeld(game, type)), EndOf(game, type),
              static_cast<std::uint8_t>(goals.size()), bytes);
}
// News of one goal goes without the flag, the end and the number that TellTargets sends. A taken
// reward needs two messages: first the entry with its new state, then the id by itself.
void TellTarget(Game& game, ActivityType type, const Goal& goal) {
  ByteWriter bytes;
  WriteTarget(bytes, type, goal);
  SendMessage(game, MessageCode::OneTarget, ToInt(type), IdOf(type), TargetNews::One, bytes);
  if (goal.state == Goal::Taken)
    SendMessage(game, MessageCode::OneTarget, ToInt(type), IdOf(type), TargetNews::RewardTaken, goal.id);
}

// The same four stand in two more places, the takeTarget instances and the cases in Tell. An
// activity added here needs both as well.
constexpr ActivityType withTargets[] = {ActivityType_FortuneGift, ActivityType_ConsumeGift,
                                        ActivityType_SingleConsume, ActivityType_DailyVip};

// One request is answered with four messages, one for each activity.
Verb allTargets("commerceAct_reqstat", [](Game& game, Words&) {
  for (ActivityType type : withTargets) TellTargets(game, type);
});
Verb fortuneGift("fortunegift_reqstat",
                 [](Game& game, Words&) { TellTargets(game, ActivityType_FortuneGift); });
Verb consumeGift("consumegift_reqstat",
                 [](Game& game, Words&) { TellTargets(game, ActivityType_ConsumeGift); });
Verb singleConsume("singleconsume_reqstat",
                   [](Game& game, Words&) { TellTargets(game, ActivityType_SingleConsume); });
Verb dailyVip("dailyvip_reqstat", [](Game& game, Words&) { TellTargets(game, ActivityType_DailyVip); });
template <ActivityType type>
const Operations takeTarget(type, [](Game& game, int operation, Words& words) {
  constexpr int take = 1;
  // Taking is the only operation these activities know. Anything else is refused before the goal's
  // id is read.
  if (operation != take) Refuse();
  Find(type).Take(game, words.Int());
});
// Nothing else names these objects, so without the explicit instances they would not exist and the
// operations would never be registered.
template const Operations takeTarget<ActivityType_FortuneGift>;
template const Operations takeTarget<ActivityType_ConsumeGift>;
template const Operations takeTarget<ActivityType_SingleConsume>;
template const Operations takeTarget<ActivityType_DailyVip>;

// --- One of them has changed.

void Tell(Game& game, ActivityType type, const Goal& goal) {
  // A taken reward mostly gets a short answer of its own, while progress sends either the one goal
  // or the whole list again, as the client expects for that activity.
  bool isTaken = goal.state == Goal::Taken;
  int client = game.Client();
  switch (type) {
    case ActivityType_LargeCharge:
      // The rewards themselves go along here, so the client can show what was given. Progress has
      // no such call and sends the full list.
      if (isTaken)
        return Raise::handlePlayerLargeChargeAward(client, goal.id, goal.state, goal.rewards.Count(),
                                                   goal.rewards);
      return TellRecharged(game);
    case ActivityType_WelfareMonday:
    case ActivityType_WeekendReward:
      return isTaken ? Raise::handleSendMondayWelfareSingleStatus(client, type, goal.id, ActivityResult::Done)
                     : TellMonday(game, type);
    case ActivityType_TimeLimitedLogin:
      return isTaken ? Raise::handleTimeLimitedLoginReward(client, goal.id, goal.state)
                     : TellTimedLogin(game);
    // One message serves for progress and for taking, since the entry carries the state.
    case ActivityType_SportsGift:
    case ActivityType_BattleTrials:
      return SendMessage(game, MessageCode::ContestEntry, ToInt(type), EntryOf(goal));
    case ActivityType_ExpendedPlayerPoint: {  // the client takes the stamina for all of them
      // The goal is copied because only the count that is told may change, not the goal itself. If
      // this goal stands at 50 and another at 80, 80 is sent, with this goal's own id, state and
      // target.
      Goal told = goal;
      for (const Goal& other : Find(type).Of(game)) told.count = std::max(told.count, other.count);
      return SendMessage(game, MessageCode::ContestEntry, ToInt(type), EntryOf(told));
    }
    case ActivityType_Spurt:
      // A single entry still travels as a list of one, while a taken reward is told by id and
      // state only.
      return isTaken ? SendMessage(game, MessageCode::SpurtTaken, goal.id, static_cast<int>(goal.state))
                     : SendMessage(game, MessageCode::SpurtEntries, std::vector<Entry>{EntryOf(goal)});
    case ActivityType_RechargeGift:
      return isTaken
                 ? SendMessage(game, MessageCode::RechargeGiftTaken, goal.id, static_cast<int>(goal.state))
                 : SendMessage(game, MessageCode::RechargeGiftEntries, std::vector<Entry>{EntryOf(goal)});
    case ActivityType_FortuneGift:
    case ActivityType_ConsumeGift:
    case ActivityType_SingleConsume:
    case ActivityType_DailyVip:
      return TellTarget(game, type, goal);
    // Lottery, PhysicalPreferential, GrandGift and ConsumeAccumulated end here, the same four that
    // TellConsume describes at the start of a program. A new activity without its own case is told
    // in this way too.
    default:
      if (isTaken) return Raise::handleGetActivityReward(client, ConsumeState(goal));
      Raise::handleConsumeItemStatus(client, type, ConsumeState(goal), goal.count);
  }
}

// Another day, other activities.
During tasksStart(Moment::NewProgram, [](Game& game) {
  // All activities of the map are told here except TimeLimitedLogin, which has its own moment
  // above.
  for (auto type : {ActivityType_Lottery, ActivityType_PhysicalPreferential, ActivityType_GrandGift,
                    ActivityType_ConsumeAccumulated})
    TellConsume(game, type);
  TellRecharged(game);
  TellMonday(game, ActivityType_WelfareMonday);
  TellMonday(game, ActivityType_WeekendReward);
  for (auto type : {ActivityType_SportsGift, ActivityType_BattleTrials, ActivityType_ExpendedPlayerPoint})
    TellEntries(game, MessageCode::Contests, type);
  TellEntries(game, MessageCode::Spurt, ActivityType_Spurt);
  TellEntries(game, MessageCode::RechargeGifts, ActivityType_RechargeGift);
  for (ActivityType type : withTargets) TellTargets(game, type);
});

// --- The client's rows, each made when it is first asked for.

template <class Row>
Address RowOf(int id, int type, void (*fill)(Row& row, const TaskRow& task)) {
  // The map belongs to one Row type, since each instance of the template has its own. So one task
  // can have several client rows under the same id without their mixing.
  static auto* rows = new std::map<int, Address>;
  Ref<TaskRow> task = tasks.Get(id);
  // A type of 0 accepts a task of any activity. This stands before the map is touched, so unknown
  // ids leave no empty entries behind.
  if (!task || (type && task->activity != type)) return 0;
  // A new id gets an address of 0 here, which the last line fills through this reference. Later
  // calls return the same address, and the row is not filled again, so only what stays the same
  // for a task belongs in it.
  Address& address = (*rows)[id];
  if (address) return address;
  auto row = New<Row>();
  fill(*row, *task);
  return address = Keep(row);
}
template <class Rewards>
void SetRewards(Rewards& rewards, const TaskRow& task) {
  // Copies every slot, empty ones as well, so the client's row must have at least as many slots as
  // the task.
  std::copy(task.rewards.begin(), task.rewards.end(), rewards.begin());
}
template <class Row>
void FillTarget(Row& row, const TaskRow& task) {
  row.guid_ = task.id;
  row.target_num_ = task.target;
  // Only some of the client's records have this second field for the target. The others compile
  // without it.
  if constexpr (requires { row.consume_num_; }) row.consume_num_ = task.target;
  row.activity_id_ = IdOf(static_cast<ActivityType>(task.activity));
  row.desc_ = task.text;
  row.jumpSys_ = PlaceOf(task.deed);
  row.jumpTalk_ = "";
  // The button to go somewhere is shown only if the deed has a place to go to.
  row.showGo_ = !PlaceOf(task.deed).IsEmpty();
  SetRewards(row.rewards_, task);
}

// N comes from the caller's slots. Rows beyond it are left out, and the result is the number
// written: three matching rows among twenty fill the first three slots and give 3.
template <int N>
int IdsOf(int type, Slots<int, N> ids) {
  int count = 0;
  for (const Ref<TaskRow>& row : tasks.GetAll()) {
    if (row->activity == type && count < N) ids[count++] = row->id;
  }
  return count;
}

}  // namespace

// Counts the rows of all activities together, to match the ids that getActivityItemIDs writes.
int getActivityItemSum() {
  return tasks.GetAll().Count();
}
void getActivityItemIDs(int* item_ids, int item_id_length) {
  auto rows = tasks.GetAll();
  // Writes no more than the caller has room for, in the order of the table.
  for (int i = 0; i < std::min(rows.Count(), item_id_length); ++i) item_ids[i] = rows[i]->id;
}
Address getActivityItemByItemID(int item_id) {
  // The 0 lets any activity through, since the client asks here by id alone.
  return RowOf<SActivityItem>(item_id, 0, [](SActivityItem& row, const TaskRow& task) {
    row.item_id_ = task.id;
    // Both values are the target. The player's count is not part of the row and comes with the
    // states.
    row.complete_value_ = row.target_value_ = task.target;
    row.show_progress_ = 1;
    row.show_go_btn_ = !PlaceOf(task.deed).IsEmpty();
    row.description_ = task.text;
    row.jump_sys_ = PlaceOf(task.deed);
    row.jump_talk_ = "";
    SetRewards(row.activity_rewards_, task);
  });
}

int getCompetitiveActivityItemIds(Slots<int, 500> guids, int actType) {
  return IdsOf(actType, guids);
}
Address getCompetitiveActivityItem(int guid, int actType) {
  return RowOf<SCompetitiveActivityItem>(guid, actType,
                                         [](SCompetitiveActivityItem& row, const TaskRow& task) {
                                           row.guid_ = task.id;
                                           row.activity_type_ = task.activity;
                                           row.c_desc_ = task.text;
                                           row.c_jumpSys_ = PlaceOf(task.deed);
                                           SetRewards(row.rewards_, task);
                                         });
}

int getSpurtGiftDataIds(Slots<int, 512> guids) {
  return IdsOf(ActivityType_Spurt, guids);
}
Address getSpurtGiftData(int guid) {
  return RowOf<SSpurtActivityItem>(guid, ActivityType_Spurt,
                                   [](SSpurtActivityItem& row, const TaskRow& task) {
                                     row.guid_ = task.id;
                                     row.activity_type_ = task.activity;
                                     row.desc_ = task.text;
                                     row.jump_ = PlaceOf(task.deed);
                                     SetRewards(row.rewards_, task);
                                   });
}

int getRechargeHaveGiftItemIds(Slots<int, 512> guids) {
  return IdsOf(ActivityType_RechargeGift, guids);
}
Address getRechargeHaveGiftItemItem(int guid) {
  return RowOf<SRechargeHaveGiftData>(guid, ActivityType_RechargeGift,
                                      [](SRechargeHaveGiftData& row, const TaskRow& task) {
                                        row.guid_ = task.id;
                                        row.activity_type_ = task.activity;
                                        row.target_value_ = task.target;
                                        row.desc = task.text;
                                        row.jump = PlaceOf(task.deed);
                                        SetRewards(row.rewards_, task);
                                      });
}

int getFortuneGiftDataIds(Slots<int, 500> guids) {
  return IdsOf(ActivityType_FortuneGift, guids);
}
Address getFortuneGiftData(int guid) {
  // This record needs nothing beyond the common fields, so FillTarget is passed as it is. Those
  // that need more call it first and then add their own.
  return RowOf<SFortuneGift_Reward>(guid, ActivityType_FortuneGift, &FillTarget<SFortuneGift_Reward>);
}
int getConsumeGiftDataIds(Slots<int, 500> guids) {
  return IdsOf(ActivityType_ConsumeGift, guids);
}
Address getConsumeGiftData(int guid) {
  return RowOf<SConsumeGiftUnitData>(guid, ActivityType_ConsumeGift, &FillTarget<SConsumeGiftUnitData>);
}
int getSingleConsumeDataIds(Slots<int, 500> guids) {
  return IdsOf(ActivityType_SingleConsume, guids);
}
Address getSingleConsumeData(int guid) {
  return RowOf<SSingleConsumeUnitData>(guid, ActivityType_SingleConsume,
                                       [](SSingleConsumeUnitData& row, const TaskRow& task) {
                                         FillTarget(row, task);
                                         row.gift_limit_ = 1;
                                       });
}
int getDailyVipDataIds(Slots<int, 500> guids) {
  return IdsOf(ActivityType_DailyVip, guids);
}
Address getDailyVipData(int guid) {
  return RowOf<SDailyVipActivityUnitData>(guid, ActivityType_DailyVip,
                                          [](SDailyVipActivityUnitData& row, const TaskRow& task) {
                                            FillTarget(row, task);
                                            // For this activity the target is a VIP level, so it
                                            // goes into both fields.
                                            row.vip_lvl_ = task.target;
                                          });
}

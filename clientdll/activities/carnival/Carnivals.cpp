// The carnivals: that of the player's first week, and that of a holiday. On their last day the points that
// the tasks brought open the rewards of the goal.
#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/ActivityResults.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/KeptNumbers.h"
#include "clientdll/Message.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/activities/goals/Goals.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Welfare.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/carnival/Carnivals.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/carnival/Carnivals.inc"

using namespace GameClient;

namespace {

constexpr double secondsOfDay = 86400;

// Both task tables run this on their rows. c_jumpSys_ always follows from the deed, and whatever
// the row had there is overwritten.
template <class Row>
void Complete(Row& row) {
  row.c_jumpSys_ = PlaceOf(row.deed);
}
Table<CarnivalRow> tasks("carnival-tasks", {"id_"},
                         {NamesIn<Deed>("deed"), RecordsIn<PlayerReward>("rewards_")}, &Complete);
Table<SCarnivalConfigData> goals("carnival-goal", {"maxPoint_"},
                                 {NumbersIn<int>("checkPoints_"), RecordsIn<PlayerReward>("rewards_")});
Table<HolidayCarnivalRow> holidayTasks("holiday-tasks", {"id_"},
                                       {NamesIn<Deed>("deed"), RecordsIn<PlayerReward>("rewards_")},
                                       &Complete);
Table<SHolidayCarnivalConfigData> holidayGoals("holiday-goal", {"index_"},
                                               {NumbersIn<int>("checkPoints_"),
                                                RecordsIn<PlayerReward>("rewards_")});

// Brings the rows of either carnival into the one form that Goals works with, so that progress
// needs to know neither row type.
template <class Row>
Goal GoalOf(const Row& row) {
  return {row.id_, row.deed, row.stage, row.completeValue_, RewardsAt(row.rewards_)};
}

// What both do, each with its own tables and callbacks.
template <class TaskRow, class GoalRow>
struct CarnivalGame {
  ActivityType type;
  Table<TaskRow>& tasks;
  Table<GoalRow>& goals;
  // Pointers to members: both carnivals keep their numbers in the same CarnivalGifts record, each
  // in its own pair of fields. Sharing a pair would make each carnival reset the other's count.
  double CarnivalGifts::*run;
  int CarnivalGifts::*received;
  void (*tellTask)(int client, int id, int state, int count, int points);
  void (*tellAll)(int client, int state, int points, int isOver, int day, int secondsLeft, int received);
  // Takes the game and not just the client, because one carnival reports this by a message and the
  // other by a direct call.
  void (*tellGoal)(Game& game, int flag);
  Goals progress;

  // The first day is 1: 90000 seconds after the beginning, 90000 / 86400 is cut to 1 and the
  // result is day 2. Before a run begins the result is 1 or less.
  int Day(Game& game) const {
    return static_cast<int>((game.Now() - RunOf(game, type).begin) / secondsOfDay) + 1;
  }
  int Points(Game& game) {
    int points = 0;
    for (const Goal& goal : progress.Of(game)) {
      // Only tasks whose reward was taken bring points. One that is merely reached adds nothing
      // until Take.
      if (goal.state == Goal::Taken) points += tasks.Get(goal.id)->point_;
    }
    return points;
  }
  // Gives a reference into the kept record, so that TakeGifts can count up in place. Whoever wants
  // the number must come through here, since this is what sets it back to 0 when another run has
  // begun.
  int& Received(Game& game) const {
    auto gifts = game.template Of<CarnivalGifts>();
    double now = RunOf(game, type).begin;
    // The new beginning is stored before the old one is compared, so the reset happens once per
    // run. IsSameRun allows some difference, so a beginning that shifts a little, as with a change
    // of clocks, doesn't wipe the count.
    if (!IsSameRun(std::exchange((*gifts).*run, now), now)) (*gifts).*received = 0;
    return (*gifts).*received;
  }
  // Only the first row is used, so the goal table must have one.
  Ref<GoalRow> Target() const { return goals.GetAll()[0]; }
  List<Ref<PlayerReward>> Gifts() const { return RewardsAt(Target()->rewards_); }
  // How many gifts the points open, with the steps spread evenly up to maxPoint_. With 5 gifts and
  // a maximum of 100, 59 points give 295 / 100, cut to 2. The minimum keeps points above the
  // maximum from reaching past the last gift. maxPoint_ must not be 0.
  int Reached(int points) const {
    int count = Gifts().Count();
    return std::min(points * count / Target()->maxPoint_, count);
  }
  int Reached(Game& game) { return Reached(Points(game)); }

  // Whoever wasn't there on the last day.
  List<Ref<PlayerReward>> Forgotten(Game& game, double ended, const std::vector<Goal>& last) const {
    // Reads the record directly and not through Received, which would compare it with the present
    // run and reset it. Here ended is compared with the stored beginning, so it has to be the
    // beginning of the run that is over, not its end.
    auto gifts = game.template Of<CarnivalGifts>();
    int points = 0, had = IsSameRun((*gifts).*run, ended) ? (*gifts).*received : 0;
    for (const Goal& goal : last) {
      // Unlike in Points, tasks that were reached but never taken count as well.
      if (goal.state != Goal::Open) points += tasks.Get(goal.id)->point_;
    }
    auto rewards = List<Ref<PlayerReward>>::New();
    // Goes on after the gifts already received: with 1 received and 3 reached, those at places 1
    // and 2 are added. Here had is a copy, so the record stays as it is.
    for (; had < Reached(points); ++had) rewards.Add(Gifts()[had]);
    return rewards;
  }

  void TellTask(Game& game, const Goal& goal) {
    if (tasks.Get(goal.id)->startDay_ > Day(game)) return;  // its day is still locked
    // The total goes along with each task, since taking one changes it.
    tellTask(game.Client(), goal.id, RunningState::From(goal.state), goal.count, Points(game));
  }
  void TellState(Game& game) {
    double left = RunOf(game, type).end - game.Now();
    // RunOf may already give the next run here, so nothing of it is told: the client hears only
    // that the carnival is over, with zeros.
    if (!IsHeld(game, type)) return tellAll(game.Client(), ECarnivalSystemStatus_Over, 0, 0, 0, 0, 0);
    // The last day is the final 86400 seconds of the run, not a calendar day. TakeGifts uses the
    // same limit, so the state shown and what is allowed agree.
    bool isLastDay = left <= secondsOfDay;
    int had = Received(game);
    tellAll(game.Client(), isLastDay ? ECarnivalSystemStatus_Awarding : ECarnivalSystemStatus_Running,
            Points(game), had >= Gifts().Count(), Day(game), static_cast<int>(left), had);
    // The flag is set only while a gift can really be taken: on the last day, with more gifts
    // reached than received.
    tellGoal(game, isLastDay && Reached(game) > had);
  }
  // The state is told even when no carnival is held, since that is how the client learns that it
  // is over.
  void TellEverything(Game& game) {
    if (IsHeld(game, type)) progress.TellAll(game);
    TellState(game);
  }
  void Take(Game& game, int id) {
    // The id comes from the client, so it may name no row; that is tested first, before startDay_
    // is read. A task of a later day is refused just as TellTask keeps quiet about it.
    if (!tasks.Get(id) || tasks.Get(id)->startDay_ > Day(game)) Refuse();
    progress.Take(game, id);
    // Taking a reward adds points, which may open gifts, so the whole state goes out again.
    TellState(game);
  }
  void TakeGifts(Game& game) {
    // A reference on purpose: each step of the loop below writes to the kept record, so a second
    // request finds had equal to reached and is refused.
    int& had = Received(game);
    int reached = Reached(game);
    if (!IsHeld(game, type)) Refuse(isOver);
    if (RunOf(game, type).end - game.Now() > secondsOfDay || reached <= had) Refuse();
    auto gifts = Gifts();
    for (; had < reached; ++had) Give(game, {gifts[had]});
    TellState(game);
  }
};

extern CarnivalGame<CarnivalRow, SCarnivalConfigData> carnival;
extern CarnivalGame<HolidayCarnivalRow, SHolidayCarnivalConfigData> holiday;

// The callbacks at the end name carnival inside its own initializer. That works because the
// lambdas only use it when they are called.
CarnivalGame<CarnivalRow, SCarnivalConfigData> carnival{
    ActivityType_Carnival,
    tasks,
    goals,
    &CarnivalGifts::run,
    &CarnivalGifts::received,
    [](int client, int id, int state, int count, int points) {
      Raise::handleCarnivalItemStatus(client, id, state, count, points);
    },
    [](int client, int state, int points, int isOver, int day, int left, int received) {
      Raise::handleCarnivalGlobaleStatus(client, state, points, isOver, day, left, received);
    },
    [](Game& game, int flag) { SendMessage(game, MessageCode::CarnivalGoal, flag); },
    {ActivityType_Carnival, tasks, &GoalOf<CarnivalRow>,
     [](Game& game, const Goal& goal) { carnival.TellTask(game, goal); },
     [](Game& game, double run, const std::vector<Goal>& last) {
       return carnival.Forgotten(game, run, last);
     }}};

// The same game with its own tables and its own pair of numbers in CarnivalGifts. Only the ways of
// telling the client differ.
CarnivalGame<HolidayCarnivalRow, SHolidayCarnivalConfigData> holiday{
    ActivityType_HolidayCarnival,
    holidayTasks,
    holidayGoals,
    &CarnivalGifts::holiday_run,
    &CarnivalGifts::holiday_received,
    [](int client, int id, int state, int count, int points) {
      Raise::handleHoildayCarnivalItemStatus(client, id, state, count, points);
    },
    [](int client, int state, int points, int isOver, int day, int left, int received) {
      Raise::handleHoildayCarnivalGlobaleStatus(client, state, points, isOver, day, left, received);
    },
    [](Game& game, int flag) { Raise::handleHoildayCarnGlobalRewardStatus(game.Client(), flag); },
    {ActivityType_HolidayCarnival, holidayTasks, &GoalOf<HolidayCarnivalRow>,
     [](Game& game, const Goal& goal) { holiday.TellTask(game, goal); },
     [](Game& game, double run, const std::vector<Goal>& last) {
       return holiday.Forgotten(game, run, last);
     }}};

Verb getItems("carnivalGetItems", [](Game& game, Words&) { carnival.TellEverything(game); });
Verb getAward("carnivalGetItemAward", [](Game& game, Words& words) { carnival.Take(game, words.Int()); });
Verb getGifts("carnivalGetGlobalAward", [](Game& game, Words&) { carnival.TakeGifts(game); });

// Which holiday it is, and which of all tasks belong to it.
void TellHoliday(Game& game) {
  // Between runs this is the time to the end of the next run, which is why 0 is sent in its place
  // below.
  double left = RunOf(game, holiday.type).end - game.Now();
  bool isHeld = IsHeld(game, holiday.type);
  SendMessage(game, MessageCode::Holiday, isHeld, holiday.Target()->index_, holiday.Target()->maxPoint_,
              static_cast<std::int64_t>(isHeld ? left : 0));
  std::vector<int> ids;
  for (const Ref<HolidayCarnivalRow>& row : holidayTasks.GetAll()) ids.push_back(row->id_);
  SendMessage(game, MessageCode::HolidayTasks, ids);
}
// Which holiday it is and which tasks it has go out before the states of those tasks. The start of
// a program keeps the same order.
Verb getHolidayItems("hoildaycarnivalGetItems", [](Game& game, Words&) {
  TellHoliday(game);
  holiday.TellEverything(game);
});
Verb getHoliday("hoildayCarnivalActInfo", [](Game& game, Words&) { TellHoliday(game); });
Verb getHolidayTasks("hoildayCarnivalActCurIndex", [](Game& game, Words&) { TellHoliday(game); });
Verb getHolidayAward("hoildaycarnivalGetItemAward",
                     [](Game& game, Words& words) { holiday.Take(game, words.Int()); });
Verb getHolidayGifts("hoildaycarnivalGetGlobalAward", [](Game& game, Words&) { holiday.TakeGifts(game); });

During newProgram(Moment::NewProgram, [](Game& game) {
  carnival.TellEverything(game);
  TellHoliday(game);
  holiday.TellEverything(game);
});

}  // namespace

int getCarnivalItemDatas(Slots<Address, 500> datas) {
  return tasks.Fill(datas);
}
// There is room for one row only, in keeping with Target, which uses just the first.
int getCarnivalConfigData(Slots<Address, 1> datas) {
  return goals.Fill(datas);
}
int getHolidayCarnivalItemDatas(Slots<Address, 3000> datas) {
  return holidayTasks.Fill(datas);
}
int getHolidayCarnivalConfigData(Slots<Address, 500> datas) {
  return holidayGoals.Fill(datas);
}

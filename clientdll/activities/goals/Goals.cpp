/*
 * Counts what the player does towards the goals of activities, hands out their rewards and mails
 * those left uncollected. Each Goals object joins a shared list when built; CountGoals passes a
 * deed to all of them, and each is settled when a day or program starts. The definitions come
 * fresh from m_all, while progress lives in GoalLog under activity, run and goal id, and In joins
 * the two.
 */
#include "clientdll/activities/goals/Goals.h"

#include "clientdll/Commands.h"
#include "clientdll/Game.h"
#include "clientdll/activities/common/Calendar.h"
#include "clientdll/activities/common/Forgotten.h"
#include "clientdll/items/bag/Goods.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/activities/goals/Goals.inc"

#include "engine/base/RecordTables.h"

#include "clientdll/activities/goals/Goals.inc"

using namespace GameClient;

namespace {

std::vector<Goals*>& AllGoals() {
  static auto* all = new std::vector<Goals*>;
  return *all;
}

// What is known of a run of the activity.
Ref<GoalCount> CountOf(Game& game, ActivityType activity, double run, int id, bool make) {
  auto counts = game.Of<GoalLog>()->counts;
  auto known = counts.Find([=](const Ref<GoalCount>& count) {
    return count->activity == activity && IsSameRun(count->run, run) && count->id == id;
  });
  if (known || !make) return known;
  auto count = New<GoalCount>();
  count->activity = activity;
  count->run = run;
  count->id = id;
  counts.Add(count);
  return count;
}

// On a new day already, before the features hear of the new program: they begin their logs of the next run
// with it, and what is owed may depend on those of the last.
void SettleAll(Game& game) {
  // Both moments call this; the second finds the old run already removed and sends no second
  // letter.
  for (Goals* goals : AllGoals()) goals->Settle(game);
}
During goalsDay(Moment::NewDay, &SettleAll);
During goalsStart(Moment::NewProgram, &SettleAll);

}  // namespace

Goals::Goals(ActivityType activity, std::function<std::vector<Goal>()> all, Tell tell, Owed owed)
    : m_activity(activity), m_all(std::move(all)), m_tell(tell), m_owed(owed) {
  // The list keeps the bare pointer, so the object has to stay where it is for as long as goals
  // are counted.
  AllGoals().push_back(this);
}

std::vector<Goal> Goals::Of(Game& game) {
  return In(game, RunOf(game, m_activity).begin);
}

std::vector<Goal> Goals::In(Game& game, double run) {
  std::vector<Goal> all = m_all();
  for (Goal& goal : all) {
    Ref<GoalCount> known = CountOf(game, m_activity, run, goal.id, false);
    // The saved count or what Reached gives, whichever is more, up to the target: with 4 saved, 7
    // from Reached and a target of 10 it is 7 and Open; with 12 from Reached it is 10 and the goal
    // is reached. Taken stands above both.
    goal.count = std::min(std::max(known ? known->count : 0, Reached(game, goal.deed)), goal.target);
    goal.state = known && known->taken ? Goal::Taken : goal.count < goal.target ? Goal::Open : Goal::Reached;
  }
  return all;
}

void Goals::TellAll(Game& game) {
  for (const Goal& goal : Of(game)) m_tell(game, goal);
}

void Goals::Count(Game& game, Deed deed, int stage, const std::function<int(int)>& change) {
  if (!IsHeld(game, m_activity)) return;
  double run = RunOf(game, m_activity).begin;
  for (Goal& goal : Of(game)) {
    // A goal with stage 0 counts at any stage. Goals already reached or taken are passed over, so
    // they are not told again.
    if (goal.deed != deed || (goal.stage && goal.stage != stage) || goal.state != Goal::Open) continue;
    int count = std::min(change(goal.count), goal.target);
    Ref<GoalCount> known = CountOf(game, m_activity, run, goal.id, true);
    if (count == known->count) continue;
    goal.count = known->count = count;
    if (count == goal.target) goal.state = Goal::Reached;
    m_tell(game, goal);
  }
}

Goal Goals::Take(Game& game, int id) {
  if (!IsHeld(game, m_activity)) Refuse(isOver);
  for (Goal& goal : Of(game)) {
    if (goal.id != id) continue;
    if (goal.state != Goal::Reached) Refuse();
    // Makes the record if need be: a goal that Reached alone has filled may have none yet. Marked
    // before Give, so that it can't be taken twice.
    CountOf(game, m_activity, RunOf(game, m_activity).begin, id, true)->taken = true;
    goal.state = Goal::Taken;
    Give(game, goal.rewards);
    m_tell(game, goal);
    return goal;
  }
  Refuse();
}

void Goals::Settle(Game& game) {
  auto log = game.Of<GoalLog>();
  Run now = RunOf(game, m_activity);
  auto last = log->runs.Find([=, this](const Ref<GoalRun>& run) { return run->activity == m_activity; });
  if (last && (!IsSameRun(last->begin, now.begin) || now.end <= game.Now())) {
    log->runs.Remove(last);
    // Has to come before the counts are removed below, or the last run's saved progress would be
    // lost.
    auto goals = In(game, last->begin);
    auto owed = m_owed ? m_owed(game, last->begin, goals) : List<Ref<PlayerReward>>::New();
    for (const Goal& goal : goals) {
      if (goal.state == Goal::Reached) owed.AddRange(goal.rewards);
    }
    SendForgotten(game, m_activity, owed);
    last = nullptr;
  }
  log->counts.RemoveAll([&](const Ref<GoalCount>& count) {
    return count->activity == m_activity && !IsSameRun(count->run, now.begin);
  });
  // A run that goes on keeps its record. A new one is noted only while held, so that a later
  // Settle knows there is something to close.
  if (last || !IsHeld(game, m_activity)) return;
  last = New<GoalRun>();
  last->activity = m_activity;
  last->begin = now.begin;
  log->runs.Add(last);
}

void CountGoals(Game& game, Deed deed, int stage, const std::function<int(int)>& change) {
  for (Goals* goals : AllGoals()) goals->Count(game, deed, stage, change);
}

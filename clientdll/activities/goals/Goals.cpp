#include "clientdll/activities/goals/Goals.h"

#include "clientdll/Commands.h"
#include "clientdll/Game.h"
#include "clientdll/activities/common/Calendar.h"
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

// What is known of the activity's present run. Older runs are forgotten.
Ref<GoalCount> CountOf(Game& game, ActivityType activity, int id, bool make) {
  double run = RunOf(game, activity).begin;
  auto counts = game.Of<GoalLog>()->counts;
  counts.RemoveAll(
      [=](const Ref<GoalCount>& count) { return count->activity == activity && count->run != run; });
  auto known = counts.Find(
      [=](const Ref<GoalCount>& count) { return count->activity == activity && count->id == id; });
  if (known || !make) return known;
  auto count = New<GoalCount>();
  count->activity = activity;
  count->run = run;
  count->id = id;
  counts.Add(count);
  return count;
}

}  // namespace

Goals::Goals(ActivityType activity, std::function<std::vector<Goal>()> all, Tell tell)
    : m_activity(activity), m_all(std::move(all)), m_tell(tell) {
  AllGoals().push_back(this);
}

std::vector<Goal> Goals::Of(Game& game) {
  std::vector<Goal> all = m_all();
  for (Goal& goal : all) {
    Ref<GoalCount> known = CountOf(game, m_activity, goal.id, false);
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
  for (Goal& goal : Of(game)) {
    if (goal.deed != deed || (goal.stage && goal.stage != stage) || goal.state != Goal::Open) continue;
    int count = std::min(change(goal.count), goal.target);
    Ref<GoalCount> known = CountOf(game, m_activity, goal.id, true);
    if (count == known->count) continue;
    goal.count = known->count = count;
    if (count == goal.target) goal.state = Goal::Reached;
    m_tell(game, goal);
  }
}

Goal Goals::Take(Game& game, int id) {
  if (!IsHeld(game, m_activity)) Refuse();
  for (Goal& goal : Of(game)) {
    if (goal.id != id) continue;
    if (goal.state != Goal::Reached) Refuse();
    CountOf(game, m_activity, id, true)->taken = true;
    goal.state = Goal::Taken;
    Give(game, goal.rewards);
    m_tell(game, goal);
    return goal;
  }
  Refuse();
}

void CountGoals(Game& game, Deed deed, int stage, const std::function<int(int)>& change) {
  for (Goals* goals : AllGoals()) goals->Count(game, deed, stage, change);
}

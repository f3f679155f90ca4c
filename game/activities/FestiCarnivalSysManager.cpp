/*
 * Supplies the shared Carnival with the texts, commands and tasks of a holiday. The server tells
 * it in pieces: OnHoliday brings whether it is on, its time, goal row and points, and
 * OnTasksOfHoliday the tasks that belong to it. OnStatus then passes the progress to the base
 * together with the time kept from OnHoliday, so a status counts only after a holiday was
 * announced.
 */
#include "game/activities/FestiCarnivalSysManager.h"

#include "abi/ActivityRecords.h"
#include "game/core/TheOne.h"
#include "game/core/VornCore.h"
#include "game/native/config/ActivityData.h"
#include "game/native/events/ActivityEvents.h"

using namespace GameClient;

Ref<FestiCarnivalSysManager> FestiCarnivalSysManager::getInstance() {
  return TheOne<FestiCarnivalSysManager>();
}

FestiCarnivalSysManager::FestiCarnivalSysManager()
    : Carnival({.folder = "FestiCarnivalSys/",
                .help = "FestiCarnival",
                .getTask = "hoildaycarnivalGetItemAward",
                .getGoal = "hoildaycarnivalGetGlobalAward",
                .opensIn = 1150,
                .opensInDays = 1151,
                .noneOpen = 1147,
                .progress = 1152,
                .get = 1156,
                .countdownEnds = 1155}) {
  Handle("hoildayCarnivalActInfo", &FestiCarnivalSysManager::OnHoliday);
  Handle("hoildayCarnivalActCurIndex", &FestiCarnivalSysManager::OnTasksOfHoliday);
  Handle("HandleHoildayCarnivalItemStatusCmd", &FestiCarnivalSysManager::OnTaskStatus);
  On(ServerEvents::HandleHoildayCarnivalGlobaleStatusCmd, &FestiCarnivalSysManager::OnStatus);
  On(ServerEvents::HandleHoildayCarnGlobalRewardStatusCmd, &FestiCarnivalSysManager::OnGoalFlag);
}

void FestiCarnivalSysManager::AskForTasks() {
  VornCore::HandleGMCmd("hoildaycarnivalGetItems");
  // Asked for along with the tasks, because its answer decides whether a status is taken at all.
  VornCore::HandleGMCmd("hoildayCarnivalActInfo");
}

void FestiCarnivalSysManager::OnHoliday(Ref<HoildayActInfo> holiday) {
  // Takes the old m_isOn before it is replaced, and is not reset here: after on, then off, m_wasOn
  // is true and m_isOn false.
  m_wasOn |= m_isOn;
  m_isOn = holiday->act_state_;
  // At the end the time, goal and points keep their last values.
  if (!m_isOn) return;
  m_secondsLeft = static_cast<double>(holiday->act_over_time_);
  m_goal = holiday->act_id_;
  m_points = holiday->total_weight_;
}

void FestiCarnivalSysManager::OnTasksOfHoliday(Ref<HoildayDeTialInfo> tasks) {
  m_openTasks = tasks->cur_act_index_.Copy();
}

void FestiCarnivalSysManager::OnStatus(int state, int newPoints, int goalReceived, int newDay, int,
                                       int rewards) {
  // m_wasOn lets a status through after the end, so that the state can still be set to None below.
  if (!m_isOn && !m_wasOn) return;
  ShowPending();
  SetState(m_isOn ? state : ECarnivalSystemStatus_None, newPoints, goalReceived, newDay, m_secondsLeft,
           rewards);
  TellLobby("FestiCarnivalStateChange");
}

void FestiCarnivalSysManager::OnGoalFlag(int flag) {
  m_goalFlag = flag;
  Refresh();
}

// Only what belongs to the present holiday.
Map<int, CarnivalDay> FestiCarnivalSysManager::Days() {
  // Parts and days without an open task are left out: if only part 2 of a day has one, the day
  // holds part 2 alone. Until the open tasks have come, the map is empty.
  auto days = Map<int, CarnivalDay>::New();
  for (auto [main, parts] : CarnivalDaysOf(getHolidayCarnivalItemDatas())) {
    auto day = CarnivalDay::New();
    for (auto [second, tasks] : parts) {
      auto open = tasks.FindAll([this](auto& task) { return m_openTasks.Contains(task->id); });
      if (open.Count()) day.Set(second, open);
    }
    if (day.Count()) days.Set(main, day);
  }
  return days;
}

Ref<CarnivalGoal> FestiCarnivalSysManager::Goal() {
  auto rows = getHolidayCarnivalConfigData();
  if (!rows.Count()) return nullptr;
  auto own = rows.Find([this](auto& row) { return row->index_ == m_goal; });
  // Falls back to the first row when none has the index that the server named.
  auto goal = CarnivalGoalOf(own ? *own : *rows[0]);
  // The server's total replaces the maximum of the row, also for the fallback.
  goal->maxPoint = m_points;
  if (own) goal->firstPoints = goal->PointsOf(0);
  return goal;
}

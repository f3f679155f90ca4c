/*
 * Runs the holiday carnival, whose content depends on what the server says of the present holiday.
 * One message gives its state, time left, goal row and goal points; another lists the tasks that
 * belong to it. The getters filter and adjust the config by these, and status messages reach the
 * base only after a holiday has been on.
 */
#include "game/activities/carnival/FestiCarnivalSysManager.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "game/core/Seen.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/config/ActivityData.h"
#include "game/native/events/ActivityEvents.h"

using namespace GameClient;

FestiCarnivalSysManager::FestiCarnivalSysManager()
    : Carnival({.activity = ActivityType_HolidayCarnival,
                .prefab = "FestiCarnivalSys/FestiCarnival",
                .help = "FestiCarnival",
                .getTask = "hoildaycarnivalGetItemAward",
                .getGoal = "hoildaycarnivalGetGlobalAward",
                .opensIn = 1150,
                .opensInDays = 1151,
                .opensToday = 1148,
                .opensThen = 1207,
                .noneOpen = 1147,
                .progress = 1152,
                .get = 1156,
                .countdownEnds = 1155}) {
  On(ServerEvents::handleHoildayCarnivalInfo, &FestiCarnivalSysManager::OnHoliday);
  On(ServerEvents::handleHoildayDetailInfo, &FestiCarnivalSysManager::OnTasksOfHoliday);
  On(ServerEvents::HandleHoildayCarnivalItemStatusCmd, &FestiCarnivalSysManager::OnTaskStatus);
  On(ServerEvents::HandleHoildayCarnivalGlobaleStatusCmd, &FestiCarnivalSysManager::OnStatus);
  On(ServerEvents::HandleHoildayCarnGlobalRewardStatusCmd, &FestiCarnivalSysManager::OnGlobalRewardFlag);
}

void FestiCarnivalSysManager::AskForTasks() {
  VornCore::HandleGMCmd("hoildaycarnivalGetItems");
  VornCore::HandleGMCmd("hoildayCarnivalActInfo");
}

// The end day identifies a holiday: now plus the seconds left stays the same as time passes. With
// 500 left at 1000 it is 1500, and with 300 left at 1200 it is 1500 again.
void FestiCarnivalSysManager::OnHoliday(Ref<HoildayActInfo> holiday) {
  // Another holiday has others, or the same ones anew.
  Text lastDay = Seen::DayOf(static_cast<std::int64_t>(getDateSec()) + holiday->act_over_time_);
  // The exchange stores the new day and compares the old one. It is skipped when no holiday is on,
  // so such a message leaves the remembered day alone.
  if (holiday->act_state_ && !(std::exchange(m_lastDay, lastDay) == lastDay)) ForgetTasks();
  // Must precede the next assignment, as it takes the old status: once a holiday has been on, the
  // flag stays set.
  m_shutDownActivity |= m_statusFromServer;
  m_statusFromServer = holiday->act_state_;
  if (!m_statusFromServer) return;
  m_timeFromServer.Start(static_cast<double>(holiday->act_over_time_));
  m_configIndex = holiday->act_id_;
  m_globalWeight = holiday->total_weight_;
}

void FestiCarnivalSysManager::OnTasksOfHoliday(Ref<HoildayDeTialInfo> tasks) {
  m_itemOpenList = tasks->cur_act_index_.Copy();
}

void FestiCarnivalSysManager::OnStatus(int state, int newPoints, int goalReceived, int newDay, int,
                                       int rewards) {
  // After a holiday ends, statuses still pass, but as None, so that the base learns of the
  // closing. The time left comes from the own countdown, not from the message.
  if (!m_statusFromServer && !m_shutDownActivity) return;
  refreshAllCarnivalState(m_statusFromServer ? state : ECarnivalSystemStatus_None, newPoints, goalReceived,
                          newDay, m_timeFromServer.Left(), rewards);
}

// Only the days whose tasks all belong to the present holiday.
Map<int, CarnivalDay> FestiCarnivalSysManager::getDatas() {
  auto isForeign = [this](auto& task) { return !m_itemOpenList.Contains(task->id); };
  auto days = CarnivalDaysOf(getHolidayCarnivalItemDatas());
  // One foreign task removes the whole day: with 1, 2 and 3 open, a day holding 3 and 4 goes.
  // While the list is empty, every day that has a task goes.
  days.RemoveAll([&](int, const CarnivalDay& day) {
    return day.Values().FindIndex([&](auto& tasks) { return tasks.FindIndex(isForeign) >= 0; }) >= 0;
  });
  return days;
}

// Falls back to the first row if none has the holiday's index. The points needed come from the
// server, not from the row.
Ref<CarnivalConfigData> FestiCarnivalSysManager::getData() {
  auto rows = getHolidayCarnivalConfigData();
  if (!rows.Count()) return nullptr;
  auto own = rows.Find([this](auto& row) { return row->index_ == m_configIndex; });
  auto goal = CarnivalGoalOf(own ? *own : *rows[0]);
  goal->maxPoint = m_globalWeight;
  return goal;
}

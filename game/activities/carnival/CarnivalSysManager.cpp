/*
 * Feeds the first-days carnival into the shared Carnival logic. The constructor gives the base its
 * settings, such as the award commands and text ids, then subscribes to the server's events. Task
 * and status events go on to the base's refresh methods, while the two getters turn config rows
 * into the days and the goal that the screen reads.
 */
#include "game/activities/carnival/CarnivalSysManager.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "game/core/VornCore.h"
#include "game/native/config/ActivityData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

CarnivalSysManager::CarnivalSysManager()
    : Carnival({.activity = ActivityType_Carnival,
                .prefab = "CarnivalSys/Carnival",
                .help = "Carnival",
                .getTask = "carnivalGetItemAward",
                .getGoal = "carnivalGetGlobalAward",
                .opensIn = 394,
                .opensInDays = 395,
                .opensToday = 0,
                .opensThen = 0,
                .noneOpen = 393,
                .progress = 397,
                .get = 399,
                .countdownEnds = 398}) {
  On(ServerEvents::HandleCarnivalItemStatusCmd, &CarnivalSysManager::OnTaskStatus);
  On(ServerEvents::HandleCarnivalGlobaleStatusCmd, &CarnivalSysManager::OnStatus);
  On(ServerEvents::handleCarnivalGlobalDetailInfo, &CarnivalSysManager::OnGlobalRewardFlag);
}

void CarnivalSysManager::AskForTasks() {
  VornCore::HandleGMCmd("carnivalGetItems");
}

// Both sides must agree: the server's last state is neither None nor Over, and the system limit
// check passes. The state is tested first, so the limit is not asked about while the state alone
// rules the carnival out.
bool CarnivalSysManager::systemOpen() {
  return currentState != ECarnivalSystemStatus_None && currentState != ECarnivalSystemStatus_Over &&
         PubMethod::CheckSysOpen(ELimitSystemType_Carnival, true);
}

void CarnivalSysManager::OnStatus(int state, int newPoints, int goalReceived, int newDay, int secondsLeft,
                                  int rewards) {
  refreshAllCarnivalState(state, newPoints, goalReceived, newDay, secondsLeft, rewards);
}

Map<int, CarnivalDay> CarnivalSysManager::getDatas() {
  return CarnivalDaysOf(getCarnivalItemDatas());
}
// Null when there is no config row; the goal page then keeps what it showed.
Ref<CarnivalConfigData> CarnivalSysManager::getData() {
  auto row = getCarnivalConfigData();
  return row ? CarnivalGoalOf(*row) : nullptr;
}

// FestiCarnivalSysManager: the carnival of a holiday. The server says which of all its tasks belong to the
// present one.
#pragma once

#include "abi/RecordNames.h"
#include "game/activities/carnival/Carnival.h"
#include "game/activities/carnival/FestiCarnivalServerData.h"
#include "game/core/TheOne.h"

class FestiCarnivalSysManager : public Carnival, public Single<FestiCarnivalSysManager> {
 public:
  FestiCarnivalSysManager();
  bool systemOpen() { return m_statusFromServer; }

  Map<int, CarnivalDay> getDatas() override;
  Ref<CarnivalConfigData> getData() override;

 private:
  void AskForTasks() override;
  void OnHoliday(Ref<GameClient::HoildayActInfo> holiday);
  void OnTasksOfHoliday(Ref<GameClient::HoildayDeTialInfo> tasks);
  void OnTaskStatus(Ref<FestiCarnivalServerData> task) { refreshOneCarnivalState(task); }
  void OnStatus(int state, int newPoints, int goalReceived, int newDay, int, int rewards);

  Text m_lastDay;  // of the holiday whose tasks are known
  bool m_statusFromServer = false, m_shutDownActivity = false;
  Countdown m_timeFromServer;
  int m_configIndex = 0, m_globalWeight = 0;  // the goal's row, and the points that it takes
  List<int> m_itemOpenList = List<int>::New();
};

// CarnivalSysManager: the carnival of a player's first days.
#pragma once

#include "game/activities/carnival/Carnival.h"
#include "game/core/TheOne.h"

// Adds no fields of its own: state, points and tasks are kept in Carnival, and this class supplies
// the config rows, the request for tasks and the open check.
class CarnivalSysManager : public Carnival, public Single<CarnivalSysManager> {
 public:
  CarnivalSysManager();
  bool systemOpen();

  Map<int, CarnivalDay> getDatas() override;
  Ref<CarnivalConfigData> getData() override;

 private:
  void AskForTasks() override;
  void OnTaskStatus(Ref<CarnivalServerData> task) { refreshOneCarnivalState(task); }
  void OnStatus(int state, int newPoints, int goalReceived, int newDay, int secondsLeft, int rewards);
};

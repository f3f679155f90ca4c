// The carnival of a holiday. The server says which of all its tasks belong to the present one.
#pragma once

#include "game/activities/FestiCarnivalServerData.h"
#include "game/activities/carnival/Carnival.h"

namespace GameClient {
struct HoildayActInfo;
struct HoildayDeTialInfo;
}  // namespace GameClient

class FestiCarnivalSysManager : public Carnival {
 public:
  static Ref<FestiCarnivalSysManager> getInstance();
  FestiCarnivalSysManager();
  bool systemOpen() { return m_isOn; }

  Map<int, CarnivalDay> Days() override;
  Ref<CarnivalGoal> Goal() override;

 private:
  void AskForTasks() override;
  void OnHoliday(Ref<GameClient::HoildayActInfo> holiday);
  void OnTasksOfHoliday(Ref<GameClient::HoildayDeTialInfo> tasks);
  void OnTaskStatus(Ref<FestiCarnivalServerData> task) { OnTask(task); }
  void OnStatus(int state, int newPoints, int goalReceived, int newDay, int, int rewards);
  void OnGoalFlag(int flag);

  bool m_isOn = false, m_wasOn = false;
  double m_secondsLeft = 0;
  int m_goal = 0, m_points = 0;  // its row, and the points that it takes
  List<int> m_openTasks = List<int>::New();
};

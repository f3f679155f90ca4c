// Carnival: some days of tasks, each day's on a tab of its own. Tasks bring points as well, and these open
// the rewards of one goal for all days. Two of them use it: that of a player's first week, and that of a
// holiday.
//
// It hears of the server all the time; its screen lies over the lobby.
#pragma once

#include "abi/ActivityEnums.h"
#include "engine/base/Map.h"
#include "game/activities/CarnivalServerData.h"
#include "game/activities/common/Countdown.h"
#include "game/core/ServerListener.h"
#include "game/ui/ItemNormalData.h"

class UICarnivalPanelScript;
namespace GameClient {
struct PlayerReward;
}

struct CarnivalTask : Shared {
  int id = 0;
  Text mainTypeIcon, mainTypeTitle;  // the day
  Text secondTypeTitle;              // a part of it
  Text description;
  int completeValue = 0;
  bool showProgress = false;
  GameClient::ELimitSystemType jumpSys = GameClient::ELimitSystemType_None;
  List<Ref<GameClient::PlayerReward>> items;
  int startDay = 0;
};
using CarnivalTasks = List<Ref<CarnivalTask>>;
using CarnivalDay = Map<int, CarnivalTasks>;  // by their second type

// The goal for all days: each of the rewards at its part of the points, evenly.
struct CarnivalGoal : Shared {
  int maxPoint = 0;
  Text title, description;
  List<Ref<GameClient::PlayerReward>> rewards;
  int firstPoints = 0;  // with so many something can be had

  int PointsOf(int reward) const { return rewards.Count() ? (reward + 1) * maxPoint / rewards.Count() : 0; }
};

// In what the two differ for their screens.
struct CarnivalLook {
  const char *folder, *help;
  const char *getTask, *getGoal;                                     // commands
  int opensIn, opensInDays, noneOpen, progress, get, countdownEnds;  // texts
};

class Carnival : public ServerListener {
 public:
  using Things = List<Ref<ItemNormalData>>;

  explicit Carnival(const CarnivalLook& look);
  ~Carnival() override;
  void Destroy() override;

  void Init();  // asks for the tasks, once
  bool canGetReward();
  void Enter();
  void Exit();
  void UpdateSys(double time);
  bool HotUpdate();  // true: its open screen was built anew

  // --- For its screen.
  virtual Map<int, CarnivalDay> Days() = 0;
  virtual Ref<CarnivalGoal> Goal() = 0;  // none when nobody knows it
  GameClient::ECarnivalTaskStatus StateOf(const Ref<CarnivalTask>& task) const;
  int ProgressOf(const Ref<CarnivalTask>& task) const;
  bool HasReward(const CarnivalTasks& tasks) const;
  int SecondsLeft() const { return m_untilEnd.Left(); }
  int SecondsToGoal() const { return m_untilGoal.Left(); }
  bool CanGetGoal() const { return m_goalFlag > 0; }

  void GetTask(const Ref<CarnivalTask>& task, Things rewards);
  void GetGoal(Things rewards);

  const CarnivalLook look;
  GameClient::ECarnivalSystemStatus currentState = GameClient::ECarnivalSystemStatus_None;
  int points = 0, day = 0;
  int receivedRewards = 0;  // of the goal
  bool isGoalReceived = false;

 protected:
  virtual void AskForTasks() = 0;
  void OnTask(const Ref<CarnivalServerData>& task);
  void SetState(int state, int newPoints, int goalReceived, int newDay, double secondsLeft, int rewards);
  void ShowPending();
  void Refresh();
  void TellLobby(const char* stateChange);

  int m_goalFlag = 0;  // above 0 the goal's rewards can be had

 private:
  Map<int, Ref<CarnivalServerData>> m_tasks = m_tasks.New();
  Ref<UICarnivalPanelScript> m_panel;
  Things m_pending;  // asked for, and shown when the server agrees
  Countdown m_untilEnd, m_untilGoal;
  EachSecond m_second;
  bool m_isAsked = false, m_knowsState = false;
};

// A task as the native library has it, of either carnival.
template <class Row>
Ref<CarnivalTask> CarnivalTaskOf(const Row& row) {
  auto task = New<CarnivalTask>();
  task->id = row.id_;
  task->mainTypeIcon = row.c_mainIcon_;
  task->mainTypeTitle = row.c_mainTitle_;
  task->secondTypeTitle = row.c_secondTitle_;
  task->description = row.c_desc_;
  task->completeValue = row.completeValue_;
  task->showProgress = row.showProgress_ > 0;
  task->jumpSys = ParseEnum<GameClient::ELimitSystemType>(row.c_jumpSys_.View(), true)
                      .value_or(GameClient::ELimitSystemType_None);
  task->items = row.getRewards();
  task->startDay = row.startDay_;
  return task;
}
template <class Row>
Map<int, CarnivalDay> CarnivalDaysOf(const Map<int, Map<int, List<Ref<Row>>>>& rows) {
  auto days = Map<int, CarnivalDay>::New();
  for (auto [main, parts] : rows) {
    auto day = CarnivalDay::New();
    for (auto [second, tasks] : parts) {
      auto list = CarnivalTasks::New();
      for (auto task : tasks) list.Add(CarnivalTaskOf(*task));
      day.Set(second, list);
    }
    days.Set(main, day);
  }
  return days;
}
template <class Row>
Ref<CarnivalGoal> CarnivalGoalOf(const Row& row) {
  auto goal = New<CarnivalGoal>();
  goal->maxPoint = row.maxPoint_;
  goal->title = row.c_title_;
  goal->description = row.c_desc_.Replace("|", "\n");
  auto points = row.getCheckPoints();
  goal->rewards = row.getRewards();
  if (points.Count() != goal->rewards.Count()) goal->rewards = goal->rewards.New();
  if (goal->rewards.Count()) goal->firstPoints = points[0];
  return goal;
}

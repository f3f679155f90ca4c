// Some days of tasks, each day's on a tab of its own. Tasks bring points as well, and these open
// the rewards of one goal for all days. Two of them use it: that of a player's first week, and that of a
// holiday.
//
// It hears of the server all the time; its screen lies over the lobby.
#pragma once

#include "abi/ActivityEnums.h"
#include "abi/RecordNames.h"
#include "engine/base/Map.h"
#include "game/activities/carnival/CarnivalServerData.h"
#include "game/core/ServerListener.h"
#include "game/ui/Countdown.h"
#include "game/ui/widgets/ItemNormalData.h"

class UICarnivalPanelScript;

struct CarnivalItemsData : Shared {
  int id = 0;
  Text MainTypeIcon, mainTypeTitle;  // the day
  Text scecondTypeTitle;             // a part of it
  Text description;
  int completeValue = 0;
  bool showProgress = false;
  GameClient::ELimitSystemType jumpSys = GameClient::ELimitSystemType_None;
  List<Ref<GameClient::PlayerReward>> items;
  int startDay = 0;
};
using CarnivalTasks = List<Ref<CarnivalItemsData>>;
using CarnivalDay = Map<int, CarnivalTasks>;  // by their second type

// The goal for all days: each of the rewards at its part of the points, evenly.
struct CarnivalConfigData : Shared {
  int maxPoint = 0;
  Text title, description;
  List<Ref<GameClient::PlayerReward>> checkItems;

  int checkPoint(int reward) const {
    return checkItems.Count() ? (reward + 1) * maxPoint / checkItems.Count() : 0;
  }
};

// In what the two differ for their screens. The texts of "opens today" are only the holiday's.
struct CarnivalLook {
  GameClient::ActivityType activity;
  const char *prefab, *help;      // what the names of its trees begin with; its help
  const char *getTask, *getGoal;  // commands
  int opensIn, opensInDays;       // texts
  int opensToday, opensThen;
  int noneOpen, progress, get, countdownEnds;
};

class Carnival : public ServerListener {
 public:
  using Things = List<Ref<ItemNormalData>>;

  explicit Carnival(const CarnivalLook& look);
  void Destroy() override;

  void Init();          // asks for the tasks, once
  bool canGetReward();  // a task's reward, or one of the goal
  void Enter();
  void Exit();
  void UpdateSys(double time);
  bool HotUpdate();  // true: its open screen was built anew

  // --- For its screen.
  virtual Map<int, CarnivalDay> getDatas() = 0;
  virtual Ref<CarnivalConfigData> getData() = 0;  // none when nobody knows it
  GameClient::ECarnivalTaskStatus carnivalState(int id) const;
  int carnivalProgress(int id) const;
  bool HasReward(const CarnivalTasks& tasks) const;
  int GoalsReached();  // how many of the goal's rewards the present points open
  bool CanGetGoal();
  int partyOverTime() const { return m_untilEnd.Left(); }
  int getRewardTime() const { return m_untilGoal.Left(); }

  void GetTask(const Ref<CarnivalItemsData>& task, Things rewards);
  void GetGoal(Things rewards);

  const CarnivalLook look;
  GameClient::ECarnivalSystemStatus currentState = GameClient::ECarnivalSystemStatus_None;
  int currentPoints = 0, days = 0;
  int getRewardNum = 0;      // of the goal, received
  int globalRewardFlag = 0;  // above 0 the goal's rewards can be had
  bool hadGetReward = false;

 protected:
  virtual void AskForTasks() = 0;
  void refreshOneCarnivalState(const Ref<CarnivalServerData>& task);
  void refreshAllCarnivalState(int state, int newPoints, int goalReceived, int newDay, double secondsLeft,
                               int rewards);
  void OnGlobalRewardFlag(int flag);
  void ForgetTasks() { m_progressData.Clear(); }

 private:
  static constexpr int theGoal = -1;  // in place of a task's id

  void ShowClaimed(int task);

  Map<int, Ref<CarnivalServerData>> m_progressData = m_progressData.New();
  Ref<UICarnivalPanelScript> m_carnivalUI;
  Map<int, Things> m_claimed = m_claimed.New();  // by task, and shown when the server has given them
  Countdown m_untilEnd, m_untilGoal;
  EachSecond m_second;
  bool m_isInit = false;
};

// A task as the native library has it, of either carnival.
template <class Row>
Ref<CarnivalItemsData> CarnivalTaskOf(const Row& row) {
  auto task = New<CarnivalItemsData>();
  task->id = row.id_;
  task->MainTypeIcon = row.c_mainIcon_;
  task->mainTypeTitle = row.c_mainTitle_;
  task->scecondTypeTitle = row.c_secondTitle_;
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
Ref<CarnivalConfigData> CarnivalGoalOf(const Row& row) {
  auto goal = New<CarnivalConfigData>();
  goal->maxPoint = row.maxPoint_;
  goal->title = row.c_title_;
  goal->description = row.c_desc_.Replace("|", "\n");
  auto points = row.getCheckPoints();
  goal->checkItems = row.getRewards();
  if (points.Count() != goal->checkItems.Count()) goal->checkItems = goal->checkItems.New();
  return goal;
}

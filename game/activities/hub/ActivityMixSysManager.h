// ActivityMixSysManager: the welfare activities that are no more than a list of tasks and share one page. The
// server tells of each kind in its own way; here all of them are entries with a state.
#pragma once

#include "abi/ActivityResults.h"
#include "abi/EnumNames.h"
#include "abi/RecordNames.h"
#include "engine/base/Map.h"
#include "game/activities/common/GoalRow.h"
#include "game/activities/hub/ActivityMixServerData.h"
#include "game/activities/hub/WelfarePage.h"
#include "game/core/TheOne.h"

// What the button of a task opens when it names no system.
ENUM(ActivityShowDialogType, std::int32_t, Null = 0, BuyCoin = 1, BuyEnergy = 2, FirstCharge = 3, SignIn = 4,
     SignReward = 5, FightRank = 6)

// One of an activity's tasks, as the page shows it.
struct ActivityMixTask {
  int id = 0;
  Text description;
  List<Ref<GameClient::PlayerReward>> rewards;
  int target = 0;
  Text jump = "", dialog = "";  // the system or window to go to, where the way is shown
  List<Ref<ItemNormalData>> needed = needed.New();
};

class ActivityMixSysManager : public WelfarePage, public Single<ActivityMixSysManager> {
 public:
  using State = RewardState::Code;

  ActivityMixSysManager();

  void SendGetStatusCmd();  // after each login
  bool Opened(ActivityType type) override;
  bool HaveReward(ActivityType type) override;
  void Enter(ActivityType type) override;
  // The list of activities closes and reopens those that the server has told of.
  void ModifyActivityState(int type, bool isOpen);

 private:
  using Rewards = List<Ref<GameClient::PlayerReward>>;
  struct Activity : Shared {
    bool isOpen = false;
    std::int64_t endTime = 0;  // in seconds since 1970
    Map<int, Ref<ActivityMixServerData>> entries = Map<int, Ref<ActivityMixServerData>>::New();
  };
  using Task = ActivityMixTask;

  void Build() override;
  void Draw() override;
  void ShowTime() override;
  List<Task> TasksOf(int type) const;
  Task TaskOf(int type, int id) const;  // an empty one when there is none
  void ClickGetReward(int id);
  void ClickChangeSys(const Task& task);
  void Open(ActivityShowDialogType dialog);
  void GuideToNpc(int trial);

  Ref<Activity> Begin(int type, bool isOpen, std::int64_t endTime);  // anew
  Ref<ActivityMixServerData> GetActivityData(int type, int id) const;
  void SetState(int type, int id, int state);
  void Taken(int type, int id);  // its rewards are shown

  void OnConsume(int type, int status, std::int64_t endTime, List<Ref<GameClient::SConsumeRewardData>> items,
                 int value);
  void OnConsumeItem(int type, Ref<GameClient::SConsumeRewardData> item, int value);
  void OnConsumeReward(Ref<GameClient::SConsumeRewardData> item);
  void OnCharged(int limit, int open, int money, std::int64_t endTime,
                 List<Ref<GameClient::SPlayerChargeTotalItems>> items);
  void OnChargeReward(int id, int state, int size, Rewards rewards);
  void OnMonday(Ref<MondayWelfareData> data);
  void OnMondayReward(int type, int id, int result);
  void OnGathering(int open, std::int64_t endTime, Map<int, int> states);
  void OnGathered(int id, int result);
  void OnContest(int type, int state, std::int64_t endTime, List<Ref<GameClient::SActivityReward>> items);
  template <int type>
  void OnContestOf(int state, std::int64_t endTime, List<Ref<GameClient::SActivityReward>> items) {
    OnContest(type, state, endTime, items);
  }
  template <int type>
  void OnContestReward(int id, int state) {
    SetState(type, id, state);
    if (state == ToInt(State::Taken)) Taken(type, id);
  }
  template <class Unit>
  void OnUnits(int activityId, int type, int open, std::int64_t endTime, List<Unit> units);
  template <int type, class Unit>
  void OnUnit(Unit unit);
  void OnUnitReward(int activityId, int type, int id);

  Map<int, Ref<Activity>> m_activities = Map<int, Ref<Activity>>::New();  // by type
  CellPool<GoalRow> m_rows;
};

// What the screen of the schedule shows, and whom it tells of the player's touches.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Enum.h"
#include "engine/base/List.h"
#include "game/ui/ItemNormalData.h"

ENUM(ScheduleDialogType, std::uint8_t, DailyTask = 0, TimeLimit = 1, Soon = 2, None = 255)

// In the order in which the rows stand.
enum class EScheduleBoxState { CanGetReward, ReGetReward, ChangeSys, Soon, Default, Complete };

struct ScheduleBoxData : Shared {
  int TaskId = 0;
  EScheduleBoxState TaskState = EScheduleBoxState::Default;
  Text LimitContent = "";  // when it begins, or what opens it
  Text TitleContent, TaskCount = "", TaskIcon;
  Ref<Atlas> TaskAtlas;
  int ActPoint = 0, exp = 0;
  int cost = 0;  // of a missed reward
  int dailyReward = 0, SortIndex = 0;
};

struct TaskDetailData : Shared {
  Ref<ScheduleBoxData> row;
  Ref<Atlas> TaskAtlas;
  Text StartTime = "", EndTime = "";  // "" for the whole day
  int LimitLevel = 0;
  bool vipLimit = false;  // it is a VIP level
  Text TaskContent;
  List<Ref<ItemNormalData>> RewardList = List<Ref<ItemNormalData>>::New();
  bool showGoBtn = false;
};

class IScheduleCallBack {
 public:
  virtual ~IScheduleCallBack() = default;
  virtual void OnBack() = 0;
  virtual void OnTab(ScheduleDialogType tab) = 0;
  virtual void OnDetail(Ref<ScheduleBoxData> row) = 0;
  virtual void OnCloseDetail() = 0;
  virtual void OnGetReward(int questId) = 0;
  virtual void OnGetAll() = 0;
  virtual void OnReGetReward(int questId) = 0;
  virtual void OnGoTo(int questId) = 0;
  virtual void OnChest(int index) = 0;
};

// Experience is lost on a player whose level is full: asks before, until told never to ask again.
void ClaimExperience(bool givesAny, int question, Callback<> claim);

// What the screen of the schedule shows, and what it tells of the player's touches.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Enum.h"
#include "engine/base/List.h"
#include "engine/base/Value.h"
#include "game/activities/common/RewardChest.h"
#include "game/ui/widgets/ItemNormalData.h"

ENUM(ScheduleDialogType, std::uint8_t, DailyTask = 0, TimeLimit = 1, Soon = 2, None = 255)

// In the order in which the rows stand.
ENUM(EScheduleBoxState, std::uint8_t, CanGetReward = 0, ReGetReward = 1, ChangeSys = 2, Soon = 3, Default = 4,
     Complete = 5)

struct ScheduleBoxData : Shared {
  int TaskId = 0;
  EScheduleBoxState TaskState = EScheduleBoxState::Default;
  Text LimitContent = "";  // when it begins, or what opens it
  Text TitleContent, TaskCount = "", TaskIcon;
  Ref<Atlas> TaskAtlas;
  int ActPoint = 0, exp = 0, stamina = 0;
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

struct ActPointPanelData : Shared {
  int maxActPoint = 0, curActPoint = 0;
  List<GiftState> giftStates = List<GiftState>::New();
};

// What the player touched. With it comes the row (TaskDetail), the place of the chest (GiftClick), the
// quest's id, or nothing.
ENUM(ScheduleDialogEventType, std::int32_t, Back = 0, TaskDetail = 1, CloseDetail = 2, DailyTaskToggle = 3,
     TimeLimitToggle = 4, SoonToggle = 5, GetRewardClick = 6, GoToClick = 7, GiftClick = 8, GetAll = 9,
     ReGetRewardClick = 10)
using ScheduleEventCall = Callback<ScheduleDialogEventType, Value>;

// Experience is lost on a player whose level is full: asks before, until told never to ask again.
void ClaimExperience(bool givesAny, int question, Callback<> claim);

// The screen of the quests.
#pragma once

#include "engine/base/Callback.h"
#include "engine/base/Enum.h"
#include "game/ui/CellPool.h"
#include "game/ui/widgets/ItemNormalData.h"

class ItemNormalUI;

ENUM(DailyTaskSysType, std::int32_t, TrunkAndBranch = 0, Achievement = 1)
ENUM(EDailyBoxState, std::int32_t, TimeNotSuit = 0, CanGetReward = 1, ChangeSys = 2, Other = 3)

struct DailyTaskBoxData : Shared {
  // The key of the quest in the client's quests, sent back with each touch on the row.
  int TaskId = 0;
  bool IsMain = false;  // of the story
  Ref<Atlas> TaskAtlas;
  Text TaskIcon, TitleContent, TaskContent, TaskCount;
  // Decides which button the row shows: the reward for CanGetReward, the way there for ChangeSys,
  // none for the others.
  EDailyBoxState TaskState = EDailyBoxState::Other;
  List<Ref<ItemNormalData>> RewardList = List<Ref<ItemNormalData>>::New();
  // Among rows otherwise equal, the larger number stands higher.
  int SortIndex = 0;
};

// What the player touched. With it comes the quest's id where one was touched.
ENUM(DailyTaskSysEventType, std::int32_t, Back = 0, TaskDetail = 1, CloseDetail = 2, DailyTaskClick = 3,
     AchievementClick = 4, GetRewardClick = 5, GoFinishTaskClick = 6, GetAll = 7)
using DailyTaskEventCall = Callback<DailyTaskSysEventType, int>;

// One row of the list. It keeps the data it last showed, because its buttons take the quest's id
// from there.
class DailyTaskBoxUI : public Shared {
 public:
  explicit DailyTaskBoxUI(Ref<GameObject> box);
  void SetData(Ref<DailyTaskBoxData> data, DailyTaskEventCall uiEventCall);
  Ref<GameObject> Object() const { return m_box; }

 private:
  Ref<GameObject> m_box;
  // Made once in the constructor, then shown or hidden for each quest.
  List<Ref<ItemNormalUI>> m_rewards = List<Ref<ItemNormalUI>>::New();
  Ref<DailyTaskBoxData> m_data;
  DailyTaskEventCall m_uiEventCall;
};

// The whole screen. After Destroy the root is null, so no other method that uses it may be called.
class DailyTaskSysUI : public Shared {
 public:
  explicit DailyTaskSysUI(DailyTaskEventCall uiEventCall);
  Ref<GameObject> GetRoot() const { return m_root; }
  void Destroy();

  void ShowTab(DailyTaskSysType tab);
  void ShowHaveTaskBox(const List<Ref<DailyTaskBoxData>>& boxDataList, bool haveFinishTask,
                       bool haveFinishAchievement);
  void EnbleGetAll(bool enable);
  Ref<GameObject> BringIntoView(int index);  // the row; none when there is no such

 private:
  DailyTaskEventCall m_uiEventCall;
  // Declared before m_rows, which is built from it.
  Ref<GameObject> m_root;
  CellPool<DailyTaskBoxUI> m_rows;
};

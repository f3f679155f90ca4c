// TaskRewardsPanel: a small window that shows what a chest holds, and how many points it still wants. It
// lives in its owner's screen.
#pragma once

#include "game/activities/common/RewardIcons.h"

struct TaskRewardsPanelData : Shared {
  int actPoint = 0;  // still missing
  List<Ref<ItemNormalData>> rewards = List<Ref<ItemNormalData>>::New();
};

class TaskRewardsPanel : public Shared {
 public:
  explicit TaskRewardsPanel(Ref<GameObject> parent);
  void ShowTaskRewardsPanel(Ref<TaskRewardsPanelData> data);
  // For chests that something else opens: their own title, and what it takes.
  void ShowTaskRewardsPanel(Ref<TaskRewardsPanelData> data, Text title, Text condition);
  bool IsShown() const;
  void Hide();
  void Destroy();

 private:
  void CentrePoints();

  Ref<GameObject> m_root;
  RewardIcons m_rewards;
};

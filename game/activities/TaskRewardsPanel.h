// Shows what a chest of the schedule holds.
#pragma once

#include "engine/scene/GameObject.h"
#include "game/ui/ItemNormalData.h"

namespace ScheduleDialogUI {

// Pairs a panel with the record it is to show: the panel is built once under a parent object and
// gets its data with each call to ShowTaskRewardsPanel.
struct TaskRewardsPanelData : Shared {
  int actPoint = 0;  // still missing
  // Starts as an empty list, so rewards can be added at once.
  List<Ref<ItemNormalData>> rewards = List<Ref<ItemNormalData>>::New();
};

class TaskRewardsPanel : public Shared {
 public:
  explicit TaskRewardsPanel(Ref<GameObject> /*parent*/) { NotBuilt("ScheduleDialogUI::TaskRewardsPanel"); }
  void ShowTaskRewardsPanel(Ref<TaskRewardsPanelData>) {
    NotBuilt("ScheduleDialogUI::TaskRewardsPanel::ShowTaskRewardsPanel");
  }
  void Hide() { NotBuilt("ScheduleDialogUI::TaskRewardsPanel::Hide"); }
  void Destroy() { NotBuilt("ScheduleDialogUI::TaskRewardsPanel::Destroy"); }
};

}  // namespace ScheduleDialogUI

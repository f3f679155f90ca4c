// All about one quest of the schedule.
#pragma once

#include "game/activities/common/RewardIcons.h"
#include "game/activities/schedule/ScheduleData.h"

// Shows one quest at a time in a panel made once under its parent; Show fills it, HideUI hides it,
// and touches go to the ScheduleEventCall.
class TaskDetailPanelUI : public Shared {
 public:
  TaskDetailPanelUI(Ref<GameObject> parent, ScheduleEventCall onDetailEvent);
  void Show(Ref<TaskDetailData> data);
  void HideUI() { m_panel->SetActive(false); }

 private:
  void OnGetReward(Ref<GameObject>);

  ScheduleEventCall m_onDetailEvent;
  Ref<GameObject> m_panel;
  Vec3 m_titlePlace;
  RewardIcons m_rewards;
  Ref<ScheduleBoxData> m_row;
};

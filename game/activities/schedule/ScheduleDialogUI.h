// The screen of the schedule: the quests of a tab, and a bar of the day's activity points
// with its chests.
#pragma once

#include "game/activities/schedule/ScheduleData.h"
#include "game/ui/CellPool.h"

class TaskDetailPanelUI;
class TaskRewardsPanel;
struct TaskRewardsPanelData;

class SchedulekBoxUI : public Shared {
 public:
  explicit SchedulekBoxUI(Ref<GameObject> row);
  void SetData(Ref<ScheduleBoxData> data, ScheduleEventCall uiEventCall);
  void EnableDrag(bool enable);
  Ref<GameObject> Object() const { return m_row; }

 private:
  void Show(const char* part, bool shows) { m_row->Find(part)->SetActive(shows); }

  Ref<GameObject> m_row;
  Ref<ScheduleBoxData> m_data;
  ScheduleEventCall m_uiEventCall;
};

class ScheduleDialogUI : public Shared {
 public:
  explicit ScheduleDialogUI(ScheduleEventCall uiEventCall);
  Ref<GameObject> GetRoot() const { return m_root; }
  void Destroy();

  void SetCheckState(ScheduleDialogType tab);
  void ShowScheduleBox(const List<Ref<ScheduleBoxData>>& rows, bool dailyTaskHint, bool timeLimitHint);
  Ref<GameObject> BringIntoView(int index);  // the row; none when there is no such
  void ShowActPointPanel(Ref<ActPointPanelData> data);
  void EnbleGetAll(bool enable, bool givesExperience);

  void ShowTaskDetail(Ref<TaskDetailData> data);
  void HideTaskDetail();
  bool IsPreviewing() const;
  void PreviewActPointReward(Ref<TaskRewardsPanelData> data);

 private:
  void OnGetAll(Ref<GameObject>);

  ScheduleEventCall m_uiEventCall;
  Ref<GameObject> m_root;
  CellPool<SchedulekBoxUI> m_rows;
  List<Ref<RewardChest>> m_chests = List<Ref<RewardChest>>::New();
  Ref<TaskDetailPanelUI> m_detail;
  Ref<TaskRewardsPanel> m_preview;
  bool m_givesExperience = false;  // what can be claimed at once
};

// ScheduleDialogUI: the screen of the schedule: the quests of a tab, and a bar of the day's activity points
// with its chests.
#pragma once

#include "game/activities/common/RewardChest.h"
#include "game/activities/schedule/ScheduleData.h"
#include "game/ui/CellPool.h"

class TaskDetailPanel;
class TaskRewardsPanel;
struct TaskRewardsPanelData;

class ScheduleBoxUI : public Shared {
 public:
  explicit ScheduleBoxUI(Ref<GameObject> row);
  void Show(Ref<ScheduleBoxData> data, IScheduleCallBack* callback);
  Ref<GameObject> Object() const { return m_row; }

 private:
  void SetText(const char* label, const Text& text);
  void Show(const char* part, bool shows) { m_row->Find(part)->SetActive(shows); }

  Ref<GameObject> m_row;
  Ref<ScheduleBoxData> m_data;
  IScheduleCallBack* m_callback = nullptr;
};

class ScheduleDialogUI : public Shared {
 public:
  explicit ScheduleDialogUI(IScheduleCallBack* callback);
  ~ScheduleDialogUI() override;
  void Destroy();

  void ShowTab(ScheduleDialogType tab);
  void ShowHints(bool daily, bool timeLimited);
  void ShowRows(const List<Ref<ScheduleBoxData>>& rows);
  Ref<GameObject> BringIntoView(int index);  // the row; none when there is no such
  void ShowPoints(int points, int most, const List<RewardChest::State>& chests);
  void EnbleGetAll(bool enable);

  void ShowTaskDetail(Ref<TaskDetailData> data);
  void HideTaskDetail();
  void PreviewActPointReward(Ref<TaskRewardsPanelData> data);

 private:
  void OnGetAll(Ref<GameObject>);

  IScheduleCallBack* m_callback;
  Ref<GameObject> m_root;
  CellPool<ScheduleBoxUI> m_rows;
  List<Ref<RewardChest>> m_chests = List<Ref<RewardChest>>::New();
  Ref<TaskDetailPanel> m_detail;
  Ref<TaskRewardsPanel> m_preview;
  bool m_givesExperience = false;  // one of the rows that can be claimed
};

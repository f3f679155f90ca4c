// DailyTaskSys: the quests: those of the story and its branches on one tab, achievements on the other. Those
// of the day belong to the schedule.
#pragma once

#include "game/activities/tasks/DailyTaskSysUI.h"
#include "game/core/SubSysBase.h"
#include "game/guide/LessonInList.h"

namespace GameClient {
struct PlayerQuest;
struct PlayerReward;
}  // namespace GameClient

class DailyTaskSys : public SubSysBase, public IDailyTaskCallBack {
 public:
  using Quest = Ref<GameClient::PlayerQuest>;

  DailyTaskSys();
  ~DailyTaskSys() override;
  static bool CheckShowRedTips();

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void ExitSys() override;
  void RegisterHandler() override;

  void OnBack() override;
  void OnTab(DailyTaskTab tab) override;
  void OnTouch() override;
  void OnGetReward(int questId) override;
  void OnGetAll() override;
  void OnGoTo(int questId) override;

 private:
  void RefreshUI();  // a moment later, once for all that happens at a time
  void Refresh();
  void RefreshAndGoOn();
  Ref<DailyTaskBoxData> RowOf(int id, const Quest& quest) const;

  void OnSpecialGuide(Ref<GuideStep> step);
  void OnQuestFinished(Quest quest);
  void OnGiftBox(List<Ref<GameClient::PlayerReward>> rewards);
  void OnLevelUp(Ref<FromServerData> data);

  Ref<DailyTaskSysUI> m_ui;
  DailyTaskTab m_tab = DailyTaskTab::TrunkAndBranch;
  LessonInList m_lesson;
  bool m_isGetAll = false;  // what was asked for last: then no single reward is shown
  int m_refreshTimer = -1;
};

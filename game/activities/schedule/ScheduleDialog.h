// ScheduleDialog: the schedule: the quests of the day, those that run at certain hours, and those still to
// come. They bring activity points, and these open chests. The stamina meals of the day can be bought back
// later.
//
// The child type with which it is entered is the tab.
#pragma once

#include "abi/RecordNames.h"
#include "game/activities/common/TakeAll.h"
#include "game/activities/schedule/ScheduleData.h"
#include "game/core/Chosen.h"
#include "game/core/SubSysBase.h"
#include "game/guide/LessonInList.h"

class ScheduleDialogUI;

class ScheduleDialog : public SubSysBase {
 public:
  using Quest = Ref<GameClient::PlayerQuest>;
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  ScheduleDialog();
  static bool HasPlayerPointCanGet();  // a stamina meal waits
  static bool CheckShowRedTips();
  static bool HasUnfinishedQuest();  // of those that can be done all day

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void ExitSys() override;
  void RegisterHandler() override;

 private:
  void OnBtnClick(ScheduleDialogEventType eventType, Value para);
  void ShowTab(ScheduleDialogType tab);
  void OnDetail(Ref<ScheduleBoxData> row);
  void OnGiftClick(int index);
  void PreviewChest(int index);
  void OnReGetReward(int questId);

  void Fill();
  void RefreshActPointPanel();
  void RefreshDetailTask(Ref<ScheduleBoxData> row);
  Ref<ScheduleBoxData> GetScheduleBoxData(const Quest& quest) const;
  bool CheckShowGetAll() const;

  void OnSpecialGuide(Ref<GuideStep> step);
  void ShowGetReward(Quest quest);
  void OnAnswer(Text verb, int) { m_all.OnAnswer(verb); }
  void ShowActPointReward(Rewards rewards);
  void handleUseGiftBox(Rewards rewards);
  void ShowPlayerLevelUp(Ref<FromServerData> data);

  Ref<ScheduleDialogUI> m_scheduleDialogUI;
  Chosen<ScheduleDialogType> m_curTaskType{"page", ScheduleDialogType::DailyTask};
  Chosen<int> m_curShowDetailTaskId{"quest", -1};  // whose details are open
  int m_previewed = 0;                             // the chest
  LessonInList m_lesson;
  TakeAll m_all;
  int m_getPowerReward = 0, m_getAllLevelLimit = 0;
};

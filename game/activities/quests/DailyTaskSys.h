// DailyTaskSys: the quests: those of the story and its branches on one tab, achievements on the other. Those
// of the day belong to the schedule.
#pragma once

#include "abi/RecordNames.h"
#include "game/activities/common/TakeAll.h"
#include "game/activities/quests/DailyTaskSysUI.h"
#include "game/core/Chosen.h"
#include "game/core/SubSysBase.h"
#include "game/guide/LessonInList.h"

class DailyTaskSys : public SubSysBase {
 public:
  using Quest = Ref<GameClient::PlayerQuest>;

  DailyTaskSys();
  static bool CheckShowRedTips();

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void ExitSys() override;
  void RegisterHandler() override;

 private:
  void OnBtnClick(DailyTaskSysEventType eventType, int questId);
  void ShowTab(DailyTaskSysType tab);
  void GetAll();
  void Fill();
  void GoOn();
  Ref<DailyTaskBoxData> GetBoxData(int id, const Quest& quest) const;

  void OnSpecialGuide(Ref<GuideStep> step);
  void ShowGetReward(Quest quest);
  void OnAnswer(Text verb, int) { m_all.OnAnswer(verb); }
  void handleUseGiftBox(List<Ref<GameClient::PlayerReward>> rewards);
  void ShowPlayerLevelUp(Ref<FromServerData> data);

  Ref<DailyTaskSysUI> m_dailyTaskUI;
  Chosen<DailyTaskSysType> m_curTaskType{"page", DailyTaskSysType::TrunkAndBranch};
  LessonInList m_lesson;
  TakeAll m_all;
};

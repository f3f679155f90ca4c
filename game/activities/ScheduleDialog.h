// ScheduleDialog: the schedule: the quests of the day, those that run at certain hours, and those still to
// come. They bring activity points, and these open chests. The stamina meals of the day can be bought back
// later.
//
// The child type with which it is entered is the tab.
#pragma once

#include "game/activities/schedule/ScheduleData.h"
#include "game/core/SubSysBase.h"
#include "game/guide/LessonInList.h"

class ScheduleDialogUI;
namespace GameClient {
struct PlayerQuest;
struct PlayerReward;
}  // namespace GameClient

class ScheduleDialog : public SubSysBase, public IScheduleCallBack {
 public:
  using Quest = Ref<GameClient::PlayerQuest>;
  using Rewards = List<Ref<GameClient::PlayerReward>>;

  ScheduleDialog();
  ~ScheduleDialog() override;
  static bool HasPlayerPointCanGet();  // a stamina meal waits
  static bool CheckShowRedTips();
  static bool HasUnfinishedQuest();  // of those that can be done all day

  void EnterSys(double time, Ref<ChangeSysPara> para) override;
  void ExitSys() override;
  void RegisterHandler() override;
  bool HandleMessageImpl(Ref<GameEvent> evt) override;
  bool IsHasHandlerImpl(Ref<GameEvent> evt) override;

  void OnBack() override;
  void OnTab(ScheduleDialogType tab) override;
  void OnDetail(Ref<ScheduleBoxData> row) override;
  void OnCloseDetail() override;
  void OnGetReward(int questId) override;
  void OnGetAll() override;
  void OnReGetReward(int questId) override;
  void OnGoTo(int questId) override;
  void OnChest(int index) override;

 private:
  void RefreshUI();
  void RefreshPoints();
  void RefreshDetail(Ref<ScheduleBoxData> row);
  Ref<ScheduleBoxData> RowOf(const Quest& quest) const;
  bool CanGetAll() const;

  void OnSpecialGuide(Ref<GuideStep> step);
  void OnQuestFinished(Quest quest);
  void OnChestOpened(Rewards rewards);
  void OnGiftBox(Rewards rewards);
  void OnLevelUp(Ref<FromServerData> data);

  Ref<ScheduleDialogUI> m_ui;
  ScheduleDialogType m_tab = ScheduleDialogType::DailyTask;
  int m_detailId = -1;  // the quest whose details are open
  LessonInList m_lesson;
  bool m_isGetAll = false;  // what was asked for last: then no single reward is shown
  int m_boughtBackId = 0;   // the meal that the player is asked about
  int m_priceOfMeal = 0, m_levelOfGetAll = 0;
};

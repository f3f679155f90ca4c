// The screen of the player's team: its members, who asks to join, the goal, and what the leader can do.
#pragma once

#include "abi/Types.h"
#include "engine/base/Enum.h"
#include "game/core/Chosen.h"
#include "game/pve/team/TeamPlayer.h"

class ApplicateItemUI;
class InvirationPanel;
class MyTeamSysUI;

ENUM(MyTeamBtnType, std::int32_t, myTeam = 0, Applicate = 1)

// A member. A touch opens what can be done about it, and marks the row until that is closed.
class MyTeamItemUI : public Shared {
 public:
  MyTeamItemUI(Ref<GameObject> go, Ref<GameClient::KTeamPartner_Pack> data);
  void Show();
  void ChangeItemType();

 private:
  void buttonClick(Ref<GameObject>);

  Ref<GameObject> m_gameObject;
  Ref<GameClient::KTeamPartner_Pack> m_data;
  bool m_isOpen = false;  // the panel of what can be done with the member
};

class MyTeamSysUI : public Shared {
 public:
  MyTeamSysUI();
  void Init();
  void Show();
  void ChangeMyTeamBtnType(MyTeamBtnType type);
  void ShowMyTeamItem();
  void ShowApplicate();
  void ChangeGoalAndlevelimit(int SceneId, int minLv, int maxLv);
  bool haveReward(bool isShow);
  void AutomatchType(bool isAutomatch);
  void ChangeAutomatchType(bool isAuto);
  void ChangeInvirationBtnType(bool type);
  void WaitAutomatch(int leaderCount, int PlayerCount);
  Ref<GameObject> OpenWindow(const char* name);  // over the screen, with which it closes
  void OnDestroy();

  Ref<GameObject> gameObject;  // none once it is closed

 private:
  void ButtonType(MyTeamBtnType type);
  static void Clear(const Ref<GameObject>& grid);
  void ShowLooks(const char* name, bool isSecond);

  void OnExitTeam(Ref<GameObject>);
  void OnInvite(Ref<GameObject>);
  void OnAutomatch(Ref<GameObject>);
  void OnInviteAll(Ref<GameObject>);
  void OnGoal(Ref<GameObject>);
  void OnClear(Ref<GameObject>);
  void NullItemBtnClick(Ref<GameObject> btn);

  Ref<GameObject> m_myTeamListGrid, m_applicateItemGrid, m_window;
  List<Ref<MyTeamItemUI>> m_myTeamItemList = List<Ref<MyTeamItemUI>>::New();
  List<Ref<ApplicateItemUI>> m_applicateList = List<Ref<ApplicateItemUI>>::New();
  Ref<InvirationPanel> m_invitationButtons;
  Chosen<MyTeamBtnType> m_myTeamBtnType{"team's page", MyTeamBtnType::myTeam};
};

void LayOut(const Ref<GameObject>& list);  // anew, seen from its beginning

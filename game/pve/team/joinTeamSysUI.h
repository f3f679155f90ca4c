// The screen of who has no team: the teams that can be joined, by where they are going, and who has invited
// the player.
#pragma once

#include "abi/RecordNames.h"
#include "game/core/Chosen.h"
#include "game/pve/team/ScenesSelected.h"

class JoinTeamItemUI : public Shared {
 public:
  JoinTeamItemUI(Ref<GameObject> go, Ref<GameClient::KTeamInfo_Pack> data);
  void Show();
  void OnDestroy();

 private:
  void JoinItemBtnClick(Ref<GameObject> senderObj);

  Ref<GameObject> m_gameObject;
  Ref<GameClient::KTeamInfo_Pack> m_data;
};

class joinTeamSysUI : public Shared {
 public:
  static constexpr int highestLeader = 90;  // shown, unless levels are chosen

  joinTeamSysUI();
  void Init();
  void Show();
  void ShowJoinTeamItem();
  void ShowInvirationItem();
  void setLevelLimit(int minLv, int maxLv);
  void SetScenesId();
  void ShowAllTeams();    // wherever they are going
  void HandleNewTeams();  // in the list that the server has sent
  void AutomatchType(bool isAutomatch);
  void ChangeAutomatchType(bool isAuto);
  bool haveReward(bool IsShow);
  void AutomatchLabelUpdate(int leaderCount, int liberCount);
  void OnDestroy();

  Ref<GameObject> gameObject;  // none once it is closed
  Ref<GameObject> Btn_AllActivity;
  Chosen<int> scenesId{"goal of teams"};  // where those that are shown are going; 0: anywhere
  Chosen<int> unfolded{"unfolded goal"};  // 0 for none
  GoalButtons choices;

 private:
  void ShowGoals();
  void ClearList();
  void Add(const Ref<GameClient::KTeamInfo_Pack>& team);
  void OnAutomatch(Ref<GameObject>);
  void OnRefresh(Ref<GameObject>);

  Ref<GameObject> m_teamItemList, m_btnListTable;
  List<Ref<JoinTeamItemUI>> m_joinTeamItemList;
  // Of the leaders that are shown.
  Chosen<int> m_minLevel{"lowest leader"}, m_maxLevel{"highest leader", highestLeader};
  Chosen<bool> m_showsInvitations{"invitations"};  // and not the teams
};

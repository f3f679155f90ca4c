/*
 * Lists the teams that can be joined, narrowed by goal and by the leader's level, or the
 * invitations, which share the same list object. What is chosen lives in scenesId, the two level
 * limits and m_showsInvitations; ShowJoinTeamItem and ShowInvirationItem each empty the list and
 * draw it anew from what Teams() holds. Show brings back a choice that is still as it was left,
 * and otherwise begins with all teams. OnDestroy forgets the choices and drops the objects, after
 * which Show builds the screen again through Init.
 */
#include "game/pve/team/joinTeamSysUI.h"

#include "abi/SocialRecords.h"
#include "abi/TeamResults.h"
#include "engine/ui/Layout.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/pve/team/InvirationTeamItemUI.h"
#include "game/pve/team/MyTeamSysUI.h"
#include "game/pve/team/TeamDataMap.h"
#include "game/pve/team/TeamSysMgr.h"
#include "game/pve/team/UILobbyTeamPanel.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace VNCommonFunc;

namespace {

// A goal covers ten scene ids from its own: goal 20 takes scenes 20 to 29, and 30 belongs to the
// next.
constexpr int scenesOfBand = 10;
constexpr int invited = -1;  // chosen in place of a goal: who has invited the player

Ref<TeamDataMap> Goals() {
  return VNLocalDataManager::GetLocalDataMap<TeamDataMap>();
}

}  // namespace

// --- A team.

JoinTeamItemUI::JoinTeamItemUI(Ref<GameObject> go, Ref<GameClient::KTeamInfo_Pack> data)
    : m_gameObject(go), m_data(data) {
  AddBtnMsg(go, "Btn_Entry", {this, &JoinTeamItemUI::JoinItemBtnClick});
  // Hidden until Show has filled it.
  go->SetActive(false);
}

void JoinTeamItemUI::Show() {
  m_gameObject->SetActive(true);
  ShowPlayer(m_gameObject,
             {m_data->leader_head_icon_, m_data->leaderName_, m_data->leader_lev_, m_data->leader_vip_});
  Widgets::SetText(m_gameObject, "memberLabel", Str(m_data->partner_count_, "/", membersOfTeam));
  auto goals = Goals();
  if (!goals) return;
  // The team's scene is first brought down to its band, as goals are looked up by that. A band
  // without a goal reads "No goal"; without the table the label keeps its text.
  auto goal = goals->GetDataByScenesID(TeamSysMgr::BandOf(m_data->scene_id_));
  Widgets::SetText(m_gameObject, "goalLabel", goal ? goal->scenesName : Lang(3160));  // "No goal"
}

void JoinTeamItemUI::JoinItemBtnClick(Ref<GameObject>) {
  if (m_data) VornCore::HandleGMCmd(Str("team_join ", m_data->id_));
}
// Only lets go of the references. The objects themselves go with the children of the list, in
// ClearList.
void JoinTeamItemUI::OnDestroy() {
  m_gameObject = nullptr;
  m_data = nullptr;
}

// --- The screen.

joinTeamSysUI::joinTeamSysUI() {
  Init();
}

// Runs from the constructor, and again from Show or ShowJoinTeamItem once OnDestroy has emptied
// gameObject. It can end without an object, so both look at gameObject once more afterwards.
void joinTeamSysUI::Init() {
  gameObject = MakeTeamObject("JoinTeamSys");
  if (!gameObject) return;
  Btn_AllActivity = gameObject->Find("Btn_AllActivity");
  m_teamItemList = gameObject->Find("JoinTeamList");
  m_btnListTable = gameObject->Find("BtnListTable");
  auto back = [this](Ref<GameObject>) {
    Teams()->JoinTeamDestroy();
    UILobbyTeamPanel::GetInstance()->SwitchPanel(LobbyPanelType::task);
  };
  auto create = [this](Ref<GameObject>) {
    VornCore::HandleGMCmd("team_create 0");
    OnDestroy();
  };
  AddBtnMsg(gameObject, "Btn_Back", {this, back});
  AddBtnMsg(gameObject, "Btn_InvitedTeam", {this, [this](Ref<GameObject>) { ShowInvirationItem(); }});
  AddBtnMsg(gameObject, "Btn_CreatTeam", {this, create});
  AddBtnMsg(Btn_AllActivity, {this, [this](Ref<GameObject>) { ShowAllTeams(); }});
  AddBtnMsg(gameObject, "Btn_Automatch", {this, &joinTeamSysUI::OnAutomatch});
  AddBtnMsg(gameObject, "Btn_Refresh", {this, &joinTeamSysUI::OnRefresh});
  gameObject->SetActive(false);
  // Choices are keyed by scene id; 0 stands for all teams and -1 for the invitations.
  choices.Add(0, Btn_AllActivity);
  choices.Add(invited, gameObject->Find("Btn_InvitedTeam"));
}

void joinTeamSysUI::Show() {
  if (!gameObject) Init();
  if (!gameObject) return;
  gameObject->SetActive(true);
  AutomatchType(Teams()->PersonAutomatch);
  UILobbyTeamPanel::GetInstance()->haveRewardShow(haveReward(Teams()->JoinTeamHaveReward()));
  VornCore::HandleGMCmd("team_fresh_matchinfo");
  // Both are read before anything below writes them: ShowAllTeams sets scenesId and, through
  // ShowJoinTeamItem, clears m_showsInvitations.
  const bool isBack = scenesId.IsAsLeft(), wasInvited = m_showsInvitations;
  if (!isBack) {
    unfolded = 0;
    ShowAllTeams();
  }
  ShowGoals();
  // A kept choice is drawn after the goals' buttons are made, since drawing also marks the chosen
  // button. A fresh start can be drawn before them, because its button was added in Init.
  if (isBack) wasInvited ? ShowInvirationItem() : SetScenesId();
}

void joinTeamSysUI::ShowGoals() {
  auto goals = Goals();
  if (!goals) return;
  m_btnListTable->DestroyChildren();
  // Ids of goals start at 1, so the count itself is the last one.
  for (int id = 1; id <= goals->GetCount(); ++id) {
    auto button = MakeTeamObject("Btn_Scenes", m_btnListTable);
    auto goal = goals->GetDataByID(id);
    if (button && goal) New<ScenesSelected>(button)->JoinTeamShou(goal, Ref<joinTeamSysUI>(this));
  }
  m_btnListTable->Get<Layout>()->Reposition();
}

void joinTeamSysUI::ClearList() {
  if (m_teamItemList) m_teamItemList->DestroyChildren();
}

void joinTeamSysUI::Add(const Ref<GameClient::KTeamInfo_Pack>& team) {
  auto item = New<JoinTeamItemUI>(MakeTeamObject("JoinTeamItem", m_teamItemList), team);
  item->Show();
  m_joinTeamItemList.Add(item);
}

void joinTeamSysUI::ShowJoinTeamItem() {
  ClearList();
  if (!gameObject) Init();
  if (!gameObject) return;
  m_showsInvitations = false;
  choices.Mark(scenesId);
  m_joinTeamItemList = List<Ref<JoinTeamItemUI>>::New();
  auto goals = Goals();
  for (const auto& team : Teams()->JoinTeamInfoList) {
    // With no goal chosen every team is shown, whatever the level of its leader.
    if (scenesId == 0) {
      Add(team);
      continue;
    }
    // Both ends of the level range count. With goal 20 and levels 30 to 50, a leader of level 50
    // bound for scene 29 is listed; one of level 51, or one bound for scene 30, is not.
    bool isOfLevel = team->leader_lev_ >= m_minLevel && team->leader_lev_ <= m_maxLevel;
    bool goesThere = team->scene_id_ >= scenesId && team->scene_id_ < scenesId + scenesOfBand;
    if (isOfLevel && goesThere && goals && goals->GetDataByScenesID(scenesId)) Add(team);
  }
  gameObject->Find("NoTeam")->SetActive(m_joinTeamItemList.Count() == 0);
  LayOut(m_teamItemList);
}

void joinTeamSysUI::ShowInvirationItem() {
  ClearList();
  auto invitations = Teams()->InviteTeamList;
  if (!invitations || !gameObject) return;
  // While this is set, HandleNewTeams leaves the list alone, so teams that arrive do not replace
  // the invitations on screen.
  m_showsInvitations = true;
  // Automatch works on a goal, and invitations have none. SetScenesId brings the button back when
  // a goal is chosen.
  gameObject->Find("Btn_Automatch")->SetActive(false);
  choices.Mark(invited);
  for (const auto& team : invitations) {
    New<InvirationTeamItemUI>(MakeTeamObject("InvirationTeamItem", m_teamItemList))->Show(team);
  }
  gameObject->Find("NoTeam")->SetActive(invitations.Count() == 0);
  LayOut(m_teamItemList);
}

void joinTeamSysUI::setLevelLimit(int minLv, int maxLv) {
  m_minLevel = minLv;
  m_maxLevel = maxLv;
}
// Redraws the teams for the present scenesId; callers set it, and the levels, beforehand.
// Automatch is offered only for a definite goal, not for 0.
void joinTeamSysUI::SetScenesId() {
  ShowJoinTeamItem();
  if (gameObject) gameObject->Find("Btn_Automatch")->SetActive(scenesId != 0);
}
void joinTeamSysUI::ShowAllTeams() {
  scenesId = 0;
  setLevelLimit(0, highestLeader);
  SetScenesId();
}

// It comes right after the screen, where whoever is back has his levels and perhaps his invitations.
void joinTeamSysUI::HandleNewTeams() {
  if (m_showsInvitations) return;
  // Levels that were not kept from before go back to the full range, 0 to 90; kept ones go on
  // narrowing the new list.
  if (!m_minLevel.IsAsLeft()) setLevelLimit(0, highestLeader);
  SetScenesId();
}

void joinTeamSysUI::AutomatchType(bool isAutomatch) {
  auto button = gameObject->Find("Btn_Automatch");
  button->Find("type1")->SetActive(!isAutomatch);
  button->Find("type2")->SetActive(isAutomatch);
}
// Changes the shared flag and the button together; AutomatchType alone only draws.
void joinTeamSysUI::ChangeAutomatchType(bool isAuto) {
  Teams()->PersonAutomatch = isAuto;
  AutomatchType(isAuto);
}
// Hands its argument back, so that Show can pass the same value on to the lobby's tab.
bool joinTeamSysUI::haveReward(bool IsShow) {
  gameObject->Find("Btn_InvitedTeam")->Find("HideSprite")->SetActive(IsShow);
  return IsShow;
}
void joinTeamSysUI::AutomatchLabelUpdate(int leaderCount, int liberCount) {
  Widgets::SetText(gameObject, "captainCountLabel", Str(leaderCount));
  Widgets::SetText(gameObject, "liberoCountLabel", Str(liberCount));
}

// --- Buttons.

void joinTeamSysUI::OnAutomatch(Ref<GameObject>) {
  // The button toggles. From off, with goal 20, the command is "team_auto_match 0 1 20 0 0"; the
  // flag and the button turn at once, without waiting for an answer.
  bool begins = !Teams()->PersonAutomatch;
  VornCore::HandleGMCmd(Str("team_auto_match 0 ", begins ? 1 : 0, " ", scenesId, " 0 0"));
  ChangeAutomatchType(begins);
  Toast(begins ? 3253 : 3252);
}
void joinTeamSysUI::OnRefresh(Ref<GameObject>) {
  VornCore::HandleGMCmd("team_browse_teams 0");
  // Draws the list that is held now; one that arrives later is drawn by HandleNewTeams.
  ShowJoinTeamItem();
}

void joinTeamSysUI::OnDestroy() {
  // Without this the next Show would take the old choices for a return and not start with all
  // teams.
  scenesId.Forget();
  unfolded.Forget();
  m_minLevel.Forget();
  m_maxLevel.Forget();
  m_showsInvitations.Forget();
  // Must come before m_teamItemList is set to null, as ClearList does nothing without it.
  ClearList();
  Destroy(std::exchange(gameObject, nullptr));
  Btn_AllActivity = m_teamItemList = m_btnListTable = nullptr;
  if (!m_joinTeamItemList) return;
  for (const auto& item : m_joinTeamItemList) item->OnDestroy();
  m_joinTeamItemList = nullptr;
}

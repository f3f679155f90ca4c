/*
 * Runs the team screen: a page of members, a page of applicants, the goal and the leader's
 * buttons. The data lives in the manager that Teams() returns; the page methods draw their rows
 * from it anew, and the buttons change it or send text commands. Init builds the objects, and Show
 * draws the current page first and then the rest. OnDestroy destroys the objects but not this
 * instance, so gameObject is null while the screen is closed, and Show or a page method builds it
 * again.
 */
#include "game/pve/team/MyTeamSysUI.h"

#include "abi/SocialRecords.h"
#include "abi/TeamResults.h"
#include "engine/ui/Layout.h"
#include "engine/ui/ScrollView.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/model/Player.h"
#include "game/pve/team/ApplicateItemUI.h"
#include "game/pve/team/InvirationPanel.h"
#include "game/pve/team/PlayerManagerPanel.h"
#include "game/pve/team/SetUpGoalPanel.h"
#include "game/pve/team/TeamDataMap.h"
#include "game/pve/team/TeamSysMgr.h"
#include "game/pve/team/UILobbyTeamPanel.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace VNCommonFunc;
using GameClient::game_client_;

namespace {

// False, with a toast, for who doesn't lead the team.
bool MayLead(int refusal) {
  bool leads = Teams()->IsLeader();
  if (!leads) Toast(refusal);
  return leads;
}

// The last three words of the automatch command: scene 3 for levels 20 to 40 gives "3 20 40".
Text Goal() {
  auto sys = Teams();
  return Str(sys->sceneID, " ", sys->minLv, " ", sys->maxLv);
}

}  // namespace

void LayOut(const Ref<GameObject>& list) {
  if (auto layout = list->Get<Layout>()) layout->Reposition();
  if (auto view = list->InParents<ScrollView>()) view->ResetPosition();
}

// --- A member.

MyTeamItemUI::MyTeamItemUI(Ref<GameObject> go, Ref<GameClient::KTeamPartner_Pack> data)
    : m_gameObject(go), m_data(data) {
  AddBtnMsg(go, {this, &MyTeamItemUI::buttonClick});
  go->SetActive(false);
}

void MyTeamItemUI::Show() {
  m_gameObject->SetActive(true);
  ShowPlayer(m_gameObject, {m_data->head_icon_, m_data->playerName_, m_data->lev_, m_data->vip_});
  m_gameObject->Find("captain")->SetActive(m_data->leader_flag_ != 0);
  SetDigits(m_gameObject, "FightLabel", m_data->fight_ability_);
}

void MyTeamItemUI::buttonClick(Ref<GameObject>) {
  auto screen = Teams()->MyTeamUI;
  // The player's own row doesn't react, and a row touched after the screen has closed has no
  // screen to open a window over.
  if (m_data->p_id_ != GameClient::getPlayerDBId() && screen && screen->gameObject) ChangeItemType();
}

void MyTeamItemUI::ChangeItemType() {
  // A switch, not a setter: the touch turns it on, and the closing panel calls once more to turn
  // it off. It flips even when the row's object is gone, so the calls stay in pairs.
  m_isOpen = !m_isOpen;
  auto normal = m_gameObject ? m_gameObject->Find("type1") : nullptr;
  auto chosen = m_gameObject ? m_gameObject->Find("type2") : nullptr;
  if (normal && chosen) {
    normal->SetActive(!m_isOpen);
    chosen->SetActive(m_isOpen);
  }
  // The call that closes stops here; without this the closing panel would open a new one.
  if (!m_isOpen) return;
  auto panel = Teams()->MyTeamUI->OpenWindow("PlayerManagerPanel");
  New<PlayerManagerPanel>(panel, m_data)->Show(Ref<MyTeamItemUI>(this));
}

// --- The screen.

MyTeamSysUI::MyTeamSysUI() {
  Init();
}

void MyTeamSysUI::Init() {
  gameObject = MakeTeamObject("MyTeamSys");
  m_myTeamListGrid = gameObject->Find("MyTeamList");
  m_applicateItemGrid = gameObject->Find("ApplicateList");
  AddBtnMsg(gameObject, "Btn_MyTeam",
            {this, [this](Ref<GameObject>) { ChangeMyTeamBtnType(MyTeamBtnType::myTeam); }});
  AddBtnMsg(gameObject, "Btn_Application",
            {this, [this](Ref<GameObject>) { ChangeMyTeamBtnType(MyTeamBtnType::Applicate); }});
  AddBtnMsg(gameObject, "Btn_Back", {this, [this](Ref<GameObject>) { OnDestroy(); }});
  AddBtnMsg(gameObject, "Btn_ExitTeam", {this, &MyTeamSysUI::OnExitTeam});
  AddBtnMsg(gameObject, "Btn_InvirationPlayer", {this, &MyTeamSysUI::OnInvite});
  AddBtnMsg(gameObject, "Btn_MyTeamAuto", {this, &MyTeamSysUI::OnAutomatch});
  AddBtnMsg(gameObject, "Btn_OneKeySub", {this, &MyTeamSysUI::OnInviteAll});
  AddBtnMsg(gameObject, "Btn_GoalSetUp", {this, &MyTeamSysUI::OnGoal});
  AddBtnMsg(gameObject, "Btn_Clear", {this, &MyTeamSysUI::OnClear});
  // Stays hidden until ShowMyTeamItem or ShowApplicate finds a list to draw.
  gameObject->SetActive(false);
}

void MyTeamSysUI::Show() {
  if (!gameObject) Init();
  ChangeMyTeamBtnType(m_myTeamBtnType);
  ChangeInvirationBtnType(false);
  auto sys = Teams();
  UILobbyTeamPanel::GetInstance()->haveRewardShow(haveReward(sys->MyTeamHaveReward()));
  AutomatchType(sys->TeamAutomatch);
  VornCore::HandleGMCmd("team_fresh_matchinfo");
  ChangeGoalAndlevelimit(sys->sceneID, sys->minLv, sys->maxLv);
  // Its constructor hides the object, so the sources stay out of sight until OnInvite, which uses
  // this panel and so can't run before Show.
  m_invitationButtons = New<InvirationPanel>(gameObject->Find("InvirationPanel"));
}

// --- Pages.

void MyTeamSysUI::ChangeMyTeamBtnType(MyTeamBtnType type) {
  m_myTeamBtnType = type;
  ButtonType(type);
}

void MyTeamSysUI::ShowLooks(const char* name, bool isSecond) {
  auto button = gameObject ? gameObject->Find(name) : nullptr;
  if (!button) return;
  button->Find("type1")->SetActive(!isSecond);
  button->Find("type2")->SetActive(isSecond);
}

void MyTeamSysUI::ButtonType(MyTeamBtnType type) {
  bool ofMembers = type == MyTeamBtnType::myTeam;
  ShowLooks("Btn_MyTeam", ofMembers);
  ShowLooks("Btn_Application", !ofMembers);
  gameObject->Find("MyTeampanel")->SetActive(ofMembers);
  gameObject->Find("Applicatepanel")->SetActive(!ofMembers);
  ofMembers ? ShowMyTeamItem() : ShowApplicate();
}

void MyTeamSysUI::Clear(const Ref<GameObject>& grid) {
  if (grid) grid->DestroyChildren();
}

void MyTeamSysUI::ShowMyTeamItem() {
  if (!gameObject) Init();
  auto members = Teams()->TeamPartnweList;
  // Tested before clearing, so with no list the old rows stay.
  if (!members) return;
  Clear(m_myTeamListGrid);
  gameObject->SetActive(true);
  m_myTeamItemList.Clear();
  for (const auto& member : members) {
    auto item = New<MyTeamItemUI>(MakeTeamObject("MyTeamItem", m_myTeamListGrid), member);
    item->Show();
    m_myTeamItemList.Add(item);
  }
  // Free places fill the rest: a team two short of membersOfTeam gets two, a full one none. For
  // the leader they act as the invite button.
  for (int i = members.Count(); i < membersOfTeam; ++i) {
    AddBtnMsg(MakeTeamObject("MyTeamNullItem", m_myTeamListGrid), {this, &MyTeamSysUI::NullItemBtnClick});
  }
  m_myTeamListGrid->Get<Layout>()->Reposition();
}

void MyTeamSysUI::ShowApplicate() {
  if (!gameObject) Init();
  // Cleared before the test, unlike the members: with no list the page is left empty.
  Clear(m_applicateItemGrid);
  auto applicants = Teams()->ApplicateDataList;
  if (!applicants) return;
  gameObject->SetActive(true);
  m_applicateList.Clear();
  for (const auto& applicant : applicants) {
    auto item = New<ApplicateItemUI>(MakeTeamObject("ApplicateItem", m_applicateItemGrid), applicant);
    item->Show();
    m_applicateList.Add(item);
  }
  // Reached with an empty list but not with a null one, so OnClear needs a new empty list to bring
  // the notice up.
  gameObject->Find("NoApplicant")->SetActive(m_applicateList.Count() == 0);
  LayOut(m_applicateItemGrid);
}

void MyTeamSysUI::ChangeGoalAndlevelimit(int SceneId, int minLv, int maxLv) {
  // Scene 0 means no goal. OnAutomatch doesn't test for one itself; hiding its button is what
  // keeps it from sending scene 0.
  gameObject->Find("Btn_MyTeamAuto")->SetActive(SceneId != 0);
  if (SceneId == 0) {
    Widgets::SetText(gameObject, "GoalLabel", Lang(3270));       // "No goal"
    Widgets::SetText(gameObject, "LevelImitLabel", Lang(3271));  // "Any level"
    return;
  }
  auto table = VNLocalDataManager::GetLocalDataMap<TeamDataMap>();
  auto row = table ? table->GetDataByScenesID(SceneId) : nullptr;
  // A scene that the table doesn't know leaves both labels as they were.
  if (!row) return;
  Widgets::SetText(gameObject, "GoalLabel", row->scenesName);
  Widgets::SetText(gameObject, "LevelImitLabel",
                   minLv <= 0 && maxLv >= 0 ? Lang(3272) : Str(minLv, "～", maxLv));  // "Any level"
}

bool MyTeamSysUI::haveReward(bool isShow) {
  gameObject->Find("Btn_Application")->Find("haveSprite")->SetActive(isShow && Teams()->SomebodyWaits());
  // Not whether the mark is shown, but the value passed in, which callers hand on to the lobby's
  // panel.
  return isShow;
}
void MyTeamSysUI::AutomatchType(bool isAutomatch) {
  ShowLooks("Btn_MyTeamAuto", isAutomatch);
}
void MyTeamSysUI::ChangeAutomatchType(bool isAuto) {
  Teams()->TeamAutomatch = isAuto;
  AutomatchType(isAuto);
}
void MyTeamSysUI::ChangeInvirationBtnType(bool type) {
  ShowLooks("Btn_InvirationPlayer", type);
}
void MyTeamSysUI::WaitAutomatch(int leaderCount, int PlayerCount) {
  if (!gameObject) return;
  Widgets::SetText(gameObject, "captainCountLabel", Str(leaderCount));
  Widgets::SetText(gameObject, "liberoCountLabel", Str(PlayerCount));
}

// --- Buttons.

void MyTeamSysUI::OnExitTeam(Ref<GameObject>) {
  ChangeAutomatchType(false);
  VornCore::HandleGMCmd("team_leave");
  // The form OnAutomatch sends, with 0 for off and fixed numbers in the goal's place.
  VornCore::HandleGMCmd("team_auto_match 1 0 1 0 0");
}

void MyTeamSysUI::OnInvite(Ref<GameObject>) {
  if (!MayLead(3273)) return;
  m_invitationButtons->Show(Ref<MyTeamSysUI>(this));
  // InvirationPanel::FamilyList reads this list and doesn't load it, so it is asked for now,
  // before the player picks a source.
  if (!game_client_->family_members_) VornCore::HandleGMCmd("familyBrowseMembersRequest 0 0");
}
void MyTeamSysUI::NullItemBtnClick(Ref<GameObject> btn) {
  // An empty place stays silent for others, where OnInvite would refuse with a toast.
  if (Teams()->IsLeader()) OnInvite(btn);
}

void MyTeamSysUI::OnAutomatch(Ref<GameObject>) {
  if (!MayLead(3276)) return;
  // Read before the change below: with automatch off this is true, so 3275 is shown and the
  // command carries 1.
  bool begins = !Teams()->TeamAutomatch;
  ChangeAutomatchType(begins);
  Toast(begins ? 3275 : 3274);
  VornCore::HandleGMCmd(Str("team_auto_match 1 ", begins ? 1 : 0, " ", Goal()));
}

void MyTeamSysUI::OnInviteAll(Ref<GameObject>) {
  if (!MayLead(3280)) return;
  if (Teams()->sceneID == 0) return Toast(3277);  // "Set the team's goal first"
  if (Teams()->OnKeyIsCd) return Toast(3279);     // "Wait a little before you invite again"
  VornCore::HandleGMCmd("team_broadcast_invite");
  Toast(3278);  // "Everybody was invited"
  // Kept by the manager, so reopening the screen doesn't end the wait.
  Teams()->OnKeyIsCd = true;
}

void MyTeamSysUI::OnGoal(Ref<GameObject>) {
  if (!MayLead(3281)) return;
  // A child of the screen's object, so it goes with it and needs no place in m_window.
  if (auto panel = MakeTeamObject("ChangeGoalPanel", gameObject)) New<SetUpGoalPanel>(panel)->Show();
}

void MyTeamSysUI::OnClear(Ref<GameObject>) {
  auto sys = Teams();
  if (!sys->IsLeader()) return;
  sys->ApplicateDataList = TeamSysMgr::Members::New();
  ShowApplicate();
  UILobbyTeamPanel::GetInstance()->haveRewardShow(haveReward(false));
  VornCore::HandleGMCmd("team_clearApplies");
}

Ref<GameObject> MyTeamSysUI::OpenWindow(const char* name) {
  // No parent is passed, so destroying the screen's object wouldn't take the window along;
  // OnDestroy finds it by m_window.
  return m_window = MakeTeamObject(name);
}

void MyTeamSysUI::OnDestroy() {
  m_myTeamBtnType.Forget();
  Clear(m_myTeamListGrid);
  m_myTeamItemList.Clear();
  Destroy(std::exchange(m_window, nullptr));
  // Emptied as it goes, so that the null tests in Show and the page methods lead to Init.
  Destroy(std::exchange(gameObject, nullptr));
  auto panel = UILobbyTeamPanel::GetInstance();
  panel->haveRewardShow(Teams()->MyTeamHaveReward());
  panel->SwitchPanel(LobbyPanelType::task);
}

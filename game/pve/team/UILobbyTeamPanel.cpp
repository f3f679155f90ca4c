/*
 * Switches the side of the lobby between tasks and team, and fills the team page with a row for
 * each member, or with buttons to create or find a team when there are none. A touch of the team's
 * tab goes through OnTeamButton, which checks that the system may be used, to ShowPanel, which
 * counts touches and either draws the page or opens the team's full screen. Rows and pop-ups only
 * hand text commands to VornCore; the rows change when ShowPanelUI runs again.
 */
#include "game/pve/team/UILobbyTeamPanel.h"

#include "abi/ActivityEnums.h"
#include "abi/SocialRecords.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Layout.h"
#include "game/core/VornCore.h"
#include "game/native/model/Player.h"
#include "game/pve/team/TeamSysMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace VNCommonFunc;

// --- What the leader can do about a member.

SeekTeamItem::SeekTeamItem(Ref<GameObject> go) : m_gameObject(go) {
  for (const char* button : {"Btn_Upgrade", "Btn_Leave", "Btn_Close", "Btn_LookLineup"})
    AddBtnMsg(go, button, {this, &SeekTeamItem::buttonClick});
}

// The pop-up stands half a unit to the right of its row: a row at x = 1.0 puts "Pos" at 1.5, with
// y and z unchanged.
void SeekTeamItem::Show(float x, float y, float z, Ref<GameClient::KTeamPartner_Pack> member) {
  constexpr float besideRow = 0.5f;
  m_data = member;
  m_gameObject->Find("Pos")->SetPosition({x + besideRow, y, z});
}

void SeekTeamItem::buttonClick(Ref<GameObject> btn) {
  auto command = [this](const char* verb, int done) {
    VornCore::HandleGMCmd(Str(verb, m_data->p_id_));
    Toast(Str(Lang(done), TextLayout::Literal(m_data->playerName_)));
  };
  const Text& name = btn->Name();
  if (name == "Btn_Upgrade") command("team_change_leader ", 3207);
  if (name == "Btn_Leave") command("team_kick_partner ", 3208);
  if (name == "Btn_LookLineup") PublicDialogSys::GetInstance()->ShowLineupDialog(m_data->p_id_);
  // Each of the four buttons closes the pop-up, so Btn_Close needs no branch of its own.
  OnDestroy();
}

// The field is emptied as the object goes. A pop-up closed by its own button is still held by its
// row, so ItemPoppDestroy can come here a second time.
void SeekTeamItem::OnDestroy() {
  Destroy(std::exchange(m_gameObject, nullptr));
}

// --- Rows.

LobbyteamItemUI::LobbyteamItemUI(Ref<GameObject> go) : m_gameObject(go) {
  AddBtnMsg(go, {this, &LobbyteamItemUI::buttonClick});
}

void LobbyteamItemUI::Show(Ref<GameClient::KTeamPartner_Pack> member) {
  m_data = member;
  ShowPlayer(m_gameObject, {m_data->head_icon_, m_data->playerName_, m_data->lev_, m_data->vip_});
}

void LobbyteamItemUI::buttonClick(Ref<GameObject>) {
  // Nothing opens on the player's own row, nor for a member who does not lead.
  if (m_data->p_id_ == GameClient::getPlayerDBId() || !TeamSysMgr::GetInstance()->IsLeader()) return;
  itemUI = New<SeekTeamItem>(MakeTeamObject("TeamLobbyPoppPanel"));
  Vec3 at = m_gameObject->Position();
  itemUI->Show(at.x, at.y, at.z, m_data);
}

TeamLobbyItmeUI::TeamLobbyItmeUI(Ref<GameObject> go) {
  AddBtnMsg(go, "Btn_Creat", {this, [](Ref<GameObject>) { VornCore::HandleGMCmd("team_create 0"); }});
  AddBtnMsg(go, "Btn_Join", {this, [](Ref<GameObject>) { TeamSysMgr::GetInstance()->Show(); }});
}

// --- The panel.

void UILobbyTeamPanel::InitData(Ref<GameObject> panel) {
  m_gameObject = panel;
  m_itemList = List<Ref<LobbyteamItemUI>>::New();
  AddBtnMsg(panel, "Btn_Task", {this, [this](Ref<GameObject>) { SwitchPanel(LobbyPanelType::task); }},
            Trigger::OnClick, AudioType::TabChange);
  AddBtnMsg(panel, "Btn_Team", {this, [this](Ref<GameObject>) { OnTeamButton(); }}, Trigger::OnClick,
            AudioType::TabChange);
  // Starting with the tasks also sets the count of touches to 0, so that the first touch of the
  // team's tab draws the page.
  SwitchPanel(LobbyPanelType::task);
}

void UILobbyTeamPanel::SwitchPanel(LobbyPanelType type) {
  // The team is reached only by way of the checks; the tasks need none.
  if (type == LobbyPanelType::team) return OnTeamButton();
  m_lobbyPanelType = type;
  ShowPanel(type);
}

void UILobbyTeamPanel::OnTeamButton() {
  using GameClient::ELimitSystemType_Team;
  if (!m_gameObject) return;
  // A closure by the server comes before the player's own progress. A text that is not empty is
  // the reason, and the page stays as it was.
  Text closed = PubMethod::IsServerCloseSys(ELimitSystemType_Team, false);
  if (!closed.IsEmpty()) return Toast(closed);
  if (!PubMethod::CheckSysOpen(ELimitSystemType_Team, true))
    return Toast(PubMethod::GetUnOpenWarningString(ELimitSystemType_Team, true));
  m_lobbyPanelType = LobbyPanelType::team;
  ShowPanel(LobbyPanelType::team);
}

void UILobbyTeamPanel::ShowPanel(LobbyPanelType type) {
  bool ofTeam = type == LobbyPanelType::team;
  // The first touch after the tasks gives 1 and draws the members; the second gives 2 and opens
  // the team's screen, as does each one after it until the tasks are shown again.
  m_openTeam = ofTeam ? m_openTeam + 1 : 0;
  // Pop-ups are made without the page as their parent, so hiding the page is not relied on to
  // remove them.
  if (!ofTeam) ItemPoppDestroy();
  ShowTeamAndTask(ofTeam);
  if (ofTeam) m_openTeam < 2 ? ShowPanelUI() : TeamSysMgr::GetInstance()->Show();
}

void UILobbyTeamPanel::ShowTeamAndTask(bool isShowTeam) {
  if (!m_gameObject) return;
  m_gameObject->Find("Panel_Task")->SetActive(!isShowTeam);
  m_gameObject->Find("Panel_Team")->SetActive(isShowTeam);
  auto task = m_gameObject->Find("Btn_Task"), team = m_gameObject->Find("Btn_Team");
  // On both tabs "type1" is the look of the chosen one and "type2" that of the other.
  task->Find("type1")->SetActive(!isShowTeam);
  task->Find("type2")->SetActive(isShowTeam);
  team->Find("type1")->SetActive(isShowTeam);
  team->Find("type2")->SetActive(!isShowTeam);
}

void UILobbyTeamPanel::ShowPanelUI() {
  if (!m_gameObject) return;
  auto page = m_gameObject->Find("Panel_Team");
  page->DestroyChildren();
  m_itemList.Clear();
  auto members = VornCore::GetInstance()->team_members_;
  // A missing list and an empty one both mean that there is no team.
  if (!members || members.Count() == 0) New<TeamLobbyItmeUI>(MakeTeamObject("FormToTeamItem", page));
  for (int i = 0; members && i < members.Count(); ++i) {
    auto row = New<LobbyteamItemUI>(MakeTeamObject("TeamLobbyItem", page));
    row->Show(members[i]);
    m_itemList.Add(row);
  }
  page->Get<Layout>()->RepositionSoon();
}

void UILobbyTeamPanel::ItemPoppDestroy() {
  // The list is null until InitData has made it.
  if (!m_itemList) return;
  for (const auto& row : m_itemList) {
    if (auto popUp = std::exchange(row->itemUI, nullptr)) popUp->OnDestroy();
  }
}

void UILobbyTeamPanel::haveRewardShow(bool boo) {
  if (m_gameObject) m_gameObject->Find("Btn_Team")->Find("haveReward")->SetActive(boo);
}

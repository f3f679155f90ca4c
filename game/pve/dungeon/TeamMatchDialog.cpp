/*
 * Takes a team from its wish to enter a dungeon to the meeting with another team. The leader's
 * request starts a ready check on the server; OnMatchWaiting then opens the search window, where
 * heads flicker in place of the opponents; OnStartGame puts in the real ones and counts down, and
 * FinishTimeDown closes the window and enters the dungeon. TeamMatchDialogUI draws and runs the
 * timed tasks, while TeamMatchDialog holds the window and listens to the server.
 */
#include "game/pve/dungeon/TeamMatchDialog.h"

#include "abi/ActivityEnums.h"
#include "abi/BattleEnums.h"
#include "abi/SocialRecords.h"
#include "abi/TeamResults.h"
#include "engine/base/Numbers.h"
#include "engine/base/OneOf.h"
#include "engine/draw/TextLayout.h"
#include "engine/ui/Label.h"
#include "engine/ui/Panel.h"
#include "game/config/VNLocalDataManager.h"
#include "game/core/VornCore.h"
#include "game/native/config/SocialData.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/model/Player.h"
#include "game/pve/dungeon/TeamMatchPveSys.h"
#include "game/pve/team/TeamInviteShowDialog.h"
#include "game/pve/team/TeamSysMgr.h"
#include "game/tools/HeadIconDataMap.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/Windows.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/pubmethod/Rewards.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/UISpriteLabel.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

constexpr int m_waitingTime = 3;  // seconds between finding opponents and setting out

Ref<KTeamInfo_Pack> Team() {
  return game_client_->team_info_;
}
bool IsLeader() {
  return Team() && Team()->leader_id_ == getPlayerDBId();
}

// The first member who lacks it; nobody has an empty name.
Text NameWithout(std::uint8_t KTeamPartner_Pack::*flag) {
  // The flag to test is passed in, so one search serves both being online and being able to fight.
  // The result is empty if the member list is missing or nobody has 0 there.
  auto members = game_client_->team_members_;
  auto member = members ? members.Find([=](auto& one) { return (*one).*flag == 0; }) : nullptr;
  return member ? TextLayout::Literal(member->playerName_) : "";
}

TeamMatchDialogUI::Team BoxesOf(const List<Ref<KTeamPartner_Pack>>& players) {
  auto boxes = TeamMatchDialogUI::Team::New();
  for (int i = 0; players && i < players.Count(); ++i)
    boxes.Add(TeamMatchDialog::GetMatchBoxData(players[i]));
  return boxes;
}

}  // namespace

// --- The window.

TeamMatchDialogUI::TeamMatchDialogUI(Ref<GameObject> dialogGO, Callback<> cancelMatch)
    : m_dialogGO(dialogGO), m_panel(dialogGO->Get<Panel>()) {
  constexpr int members = 3;
  AddBtnMsg(dialogGO, "Button_Cancel", {this, [cancelMatch](Ref<GameObject>) { cancelMatch(); }});
  for (int i = 0; i < members; ++i) {
    m_myTeamList.Add(New<MatchPersonBoxUI>(dialogGO->Find(Str("My_Team", i).View())));
    m_otherTeamList.Add(New<MatchPersonBoxUI>(dialogGO->Find(Str("Other_Team", i).View())));
  }
}

void TeamMatchDialogUI::SetTeamInfo(const Team& team, const Boxes& boxes) {
  // Runs over the boxes, not the players: a team of 2 hides the third box, and a fourth player
  // would not be shown.
  for (int i = 0; i < boxes.Count(); ++i) {
    i < team.Count() ? boxes[i]->SetData(team[i]) : boxes[i]->Hide();
  }
}

void TeamMatchDialogUI::SetInMatching(bool inMatch) {
  for (const char* part : {"Label_TimeDown", "SpriteLabel_TimeDown"})
    m_dialogGO->Find(part)->SetActive(!inMatch);
  // "Looking for opponents...", "Opponents found!"
  Widgets::SetText(m_dialogGO, "Label_Matching", Lang(inMatch ? 2711 : 2712));
}

void TeamMatchDialogUI::SetMyTeamData(Team team, bool isLeader) {
  m_dialogGO->SetActive(true);
  ShowCancelBtn(isLeader);
  SetTeamInfo(team, m_myTeamList);
  SetInMatching(true);
}

void TeamMatchDialogUI::SetOtherTeamRandomData(List<Ref<Material>> heads) {
  constexpr double secondsOfEach = 0.2;
  // An earlier flicker is stopped first, or two of them would write to the same boxes.
  m_panel->StopTask(m_randomeCoroutine);
  auto flicker = [this, heads]() -> Task {
    while (heads.Count()) {
      int next = RandomInt(0, heads.Count());  // nobody stands there twice
      // The heads are taken one after another and wrap round: with 10 heads and a start of 9 the
      // boxes get 9, 0 and 1.
      for (const auto& box : m_otherTeamList) box->SetRandHead(heads[next++ % heads.Count()]);
      co_await Seconds(secondsOfEach);
    }
  };
  m_randomeCoroutine = m_panel->StartTask({this, flicker});
}

void TeamMatchDialogUI::SetOtherTeamData(Team team) {
  // Stopped before the opponents are shown, since its next change would cover them with random
  // heads.
  m_panel->StopTask(m_randomeCoroutine);
  SetTeamInfo(team, m_otherTeamList);
  SetInMatching(false);
  ShowCancelBtn(false);
}

void TeamMatchDialogUI::SetTimeDown(int totalTime, Callback<> finish) {
  m_panel->StopTask(m_timeCoroutine);
  auto countDown = [label = m_dialogGO->FindComponent<UISpriteLabel>("SpriteLabel_TimeDown"), totalTime,
                    finish]() -> Task {
    // A total of 3 writes 3, 2 and 1 for a second each; 0 goes straight to finish.
    for (int left = totalTime; left > 0; --left) {
      label->SetText(Str(left));
      co_await Seconds(1);
    }
    // Has to stay the last step: the dialog's callback destroys the window whose panel runs this
    // task.
    finish();
  };
  m_timeCoroutine = m_panel->StartTask({this, countDown});
}

void TeamMatchDialogUI::ShowCancelBtn(bool show) {
  m_dialogGO->Find("Button_Cancel")->SetActive(show);
}
void TeamMatchDialogUI::StopCoroutine() {
  m_panel->StopAllTasks();
}
void TeamMatchDialogUI::Destroy() {
  // The tasks write to boxes and labels of the window, so they end before it is destroyed.
  StopCoroutine();
  ::Destroy(m_dialogGO);
}

// --- The way in.

TeamMatchDialog::TeamMatchDialog() {
  // Registered in the constructor and not when the window opens, because OnReadyCheck and
  // OnMatchWaiting are called before there is a window.
  On(ServerEvents::handleTeamInitReadyCheckRsp, &TeamMatchDialog::OnReadyCheck);
  On(ServerEvents::handleDungeonMatchWaiting, &TeamMatchDialog::OnMatchWaiting);
  On(ServerEvents::handleDungeonStartGame, &TeamMatchDialog::OnStartGame);
  On(ServerEvents::handleDungeonCancelMatchRsp, &TeamMatchDialog::OnCancelMatch);
  On(ServerEvents::handleDungeonCancelMatchReason, &TeamMatchDialog::OnCancelReason);
}

Ref<MatchPersonBoxData> TeamMatchDialog::GetMatchBoxData(Ref<KTeamPartner_Pack> data) {
  auto box = New<MatchPersonBoxData>();
  // A missing member gives a box with level 0, an empty name and no head, never null.
  if (!data) return box;
  box->Head = PubMethod::GetPlayerIconMaterialById(data->head_icon_);
  box->Level = data->lev_;
  box->Name = data->playerName_;
  box->Vip = data->vip_;
  return box;
}

// Without a team the player is offered to look for one; with a dungeon already running he goes
// straight in; otherwise the leader asks the server for a ready check, which OnReadyCheck answers.
void TeamMatchDialog::InviteToMatchTeamPvE() {
  auto team = Team();
  if (!team) {
    // "No team", "Dungeons are for teams. Look for one?"
    return TeamInviteShowDialog::GetInstance()->Show(Lang(2692), Lang(2693), "",
                                                     {this, &TeamMatchDialog::DialogCall});
  }
  auto dungeon = PubMethod::GetDungeonInfo();
  if (dungeon && team->scene_type_ == ESceneType_Dungeon && dungeon->status_ == DungeonState::Running)
    return FinishTimeDown();
  IsLeader() ? VornCore::HandleGMCmd("team_init_readyCheck") : Toast(2691);  // "Only the leader can call..."
}
void TeamMatchDialog::DialogCall(bool isOk) {
  if (isOk) TeamSysMgr::GetInstance()->Show();
}

void TeamMatchDialog::FinishTimeDown() {
  Destroy();
  TeamMatchPveSys::ChangeToMatchPveSys();
}

void TeamMatchDialog::Destroy() {
  PublicDialogSys::GetInstance()->CloseSysTypeDialog(ESysTypeDialog::TeamPveEnterDialog);
  HideMatchTeam();
  if (!Team()) TeamInviteShowDialog::GetInstance()->Destroy();  // it asks for one
}
// Whoever is called away from the search doesn't set out with the others.
static const AtVisitEnd leave([] {
  if (auto dialog = PlaceOfTheOne<TeamMatchDialog>()) dialog->Destroy();
});

void TeamMatchDialog::ShowWaitDialog(Text content) {
  // Made at the first use and afterwards just hidden and shown again with a new text.
  if (!m_waitingGO) {
    m_waitingGO = PubMethod::OnScreen("TeamMatchDialog/WaitingShowDialog");
  }
  Widgets::SetText(m_waitingGO, "Label_Content", content);
  m_waitingGO->SetActive(true);
}
void TeamMatchDialog::HideWaitingDialog() {
  if (m_waitingGO) m_waitingGO->SetActive(false);
}

// --- Looking for opponents.

void TeamMatchDialog::ShowMatchTeam(bool isLeader) {
  constexpr int headsShown = 10;
  VornCore::EnterCheckSys(ELimitSystemType_Dungeon);
  auto own = BoxesOf(game_client_->team_members_);
  if (own.Count() == 0) return Toast(2694);  // "The team's members can't be read"
  if (!m_dialogUI) {
    auto window = PubMethod::OnScreen("TeamMatchDialog/TeamMatchDialog");
    m_dialogUI = New<TeamMatchDialogUI>(window, Callback<>{this, &TeamMatchDialog::CancelMatch});
  }
  m_dialogUI->SetMyTeamData(own, isLeader);
  auto table = VNLocalDataManager::GetLocalDataMap<HeadIconDataMap>();
  // Without the table or its icons the search window stays open, just without flickering heads.
  if (!table) return;
  auto icons = table->GetUsableDatas();
  if (icons.Count() == 0) return;
  auto heads = List<Ref<Material>>::New();
  int first = RandomInt(0, icons.Count());
  for (int i = 0; i < headsShown; ++i)
    heads.Add(PubMethod::GetPlayerIconMaterialByName(OneOf(icons, first + i)->icon));
  m_dialogUI->SetOtherTeamRandomData(heads);
}

void TeamMatchDialog::HideMatchTeam() {
  // The member is emptied before the window is destroyed, so a second call finds nothing to do.
  if (auto window = std::exchange(m_dialogUI, nullptr)) window->Destroy();
}

void TeamMatchDialog::CancelMatch() {
  // With a team the window stays until the server's answer reaches OnCancelMatch. Without one
  // there is no id to send, so the search is ended here.
  if (Team()) return VornCore::HandleGMCmd(Str("dungeon_cancel_match ", Team()->id_));
  VornCore::LeaveCheckSys(ELimitSystemType_Dungeon);
  Toast(2695);  // "You left the team: no more looking for opponents"
  Destroy();
}

// --- What the server tells.

void TeamMatchDialog::OnReadyCheck(int result) {
  // Done just means that the members are being asked. For CantFight and Offline the result carries
  // no name, so the first member whose flag is 0 is named. An unknown result passes without a
  // word.
  switch (result) {
    case TeamResult::Done:
      return ShowWaitDialog(Lang(2696));  // "Waiting for the members' answers"
    case TeamResult::Failed:
      return Toast(2703);  // "The ready check could not begin"
    case TeamResult::NotFound:
      return Toast(2697);  // "There is no such team"
    case TeamResult::TooFew:
      return Toast(2698);  // "The team has too few members"
    case TeamResult::CantFight:
      return Toast(Lang(2700, {NameWithout(&KTeamPartner_Pack::fight_flag_)}));  // "{0} can't fight now"
    case TeamResult::Offline:
      return Toast(Lang(2699, {NameWithout(&KTeamPartner_Pack::online_flag_)}));  // "{0} is offline"
    case TeamResult::Busy:
      return Toast(2705);  // "Already looking for opponents"
    case TeamResult::NoGoal:
      return Toast(2702);  // "Set the team's goal first"
    case TeamResult::NotNow:
      return Toast(2701);  // "Closed at this time"
    case TeamResult::IsClosed:
      return Toast(2704);  // "Dungeons are closed for now"
    default:
      return;
  }
}

void TeamMatchDialog::OnMatchWaiting() {
  // The team windows and the waiting dialog make room for the search. IsLeader decides who gets a
  // cancel button.
  TeamSysMgr::GetInstance()->MyTeamOnDestroy();
  TeamSysMgr::GetInstance()->JoinTeamDestroy();
  HideWaitingDialog();
  ShowMatchTeam(IsLeader());
}

void TeamMatchDialog::OnStartGame() {
  // If the search window is closed, this event starts no countdown and so no way into the dungeon.
  if (!m_dialogUI) return;
  auto dungeon = PubMethod::GetDungeonInfo();
  auto opponents = TeamMatchDialogUI::Team::New();
  if (dungeon && Team()) {
    // The opponents are the side that isn't ours: with blue 7 and red 9, team 7 gets the members
    // of 9. Without dungeon or team the list stays empty, which hides the opponents' boxes, but
    // the countdown still runs.
    bool isBlue = Team()->id_ == dungeon->blue_team_id_;
    opponents = BoxesOf(getTeamPartnerList(isBlue ? dungeon->red_team_id_ : dungeon->blue_team_id_));
  }
  m_dialogUI->SetOtherTeamData(opponents);
  m_dialogUI->SetTimeDown(m_waitingTime, {this, &TeamMatchDialog::FinishTimeDown});
}

void TeamMatchDialog::OnCancelMatch(int result) {
  // The leader is told of success and failure, the others of success only. The search ends
  // whatever the result.
  if (Team() && IsLeader()) Toast(result == DungeonResult::Done ? 2706 : 2707);
  if (Team() && !IsLeader() && result == DungeonResult::Done)
    Toast(2708);  // "The leader stopped looking for opponents"
  VornCore::LeaveCheckSys(ELimitSystemType_Dungeon);
  Destroy();
}

void TeamMatchDialog::OnCancelReason(int reason, int team, std::int64_t player) {
  // The player may be unknown here; then the sentence appears without a name. Reasons other than 0
  // close the window without a message.
  auto who = TeamMatchPveSys::GetPartner_Pack(team, player);
  // "left: no more looking for opponents"
  if (reason == 0) Toast(Str(who ? TextLayout::Literal(who->playerName_) : Text(""), Lang(2709)));
  Destroy();
}

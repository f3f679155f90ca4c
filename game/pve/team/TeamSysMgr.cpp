/*
 * Keeps the player's team, its members, the applicants and the invitations as the server reports
 * them, and brings the open screen and the lobby's mark up to date. The constructor ties a handler
 * to each server event; requests leave as text commands, and their results come back through those
 * handlers. A handler typically checks the result code, changes the lists and then redraws,
 * because the marks are worked out from the lists. UpdateSys has to be called regularly, as it
 * drives both the polling and the wait between calls to everybody.
 */
#include "game/pve/team/TeamSysMgr.h"

#include "abi/KnownRows.h"
#include "abi/PlayerRecords.h"
#include "abi/SocialRecords.h"
#include "abi/TeamResults.h"
#include "engine/draw/TextLayout.h"
#include "engine/scene/Clock.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/native/GameClientAdapter.h"
#include "game/native/config/SocialData.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/events/ConnectionEvents.h"
#include "game/native/model/Player.h"
#include "game/pve/team/MyTeamSysUI.h"
#include "game/pve/team/UILobbyTeamPanel.h"
#include "game/pve/team/joinTeamSysUI.h"
#include "game/ui/Say.h"

using namespace GameClient;

namespace {

constexpr float secondsBetweenCounts = 3, secondsBetweenCalls = 200;

Ref<UILobbyTeamPanel> LobbyPanel() {
  return UILobbyTeamPanel::GetInstance();
}

// By the number: the player may have taken another name meanwhile.
bool Leads(const TeamSysMgr::Team& team) {
  return team->leader_id_ == getPlayerDBId();
}

// What a result code means to the player; nothing for others.
void ToastFor(int ret, std::initializer_list<std::pair<int, int>> texts) {
  for (auto [code, text] : texts) {
    if (code == ret) Toast(text);
  }
}

// Sorts by falling leader_flag_: with 0 for a and 1 for b the result is 1, which puts b ahead.
void PutLeaderFirst(const TeamSysMgr::Members& members) {
  members.Sort([](auto& a, auto& b) { return b->leader_flag_ - a->leader_flag_; });
}

}  // namespace

TeamSysMgr::TeamSysMgr() : m_oneKeyTimer(secondsBetweenCalls) {
  if (PlaceOfTheOne<TeamSysMgr>()) Throw(Lang(3209).String());  // "(log) The team system exists already"
  // The lists must exist before a handler runs, since handlers count and filter them without a
  // check for null.
  Init();
  On(ServerEvents::handleTeamTeamInfo, &TeamSysMgr::HandleTeamInfoStatus);
  On(ServerEvents::handleTeamCreateRsp, &TeamSysMgr::HandleTeamCreateRspStatus);
  On(ServerEvents::handleTeamBrowseTeamsRsp, &TeamSysMgr::HandleTeamBrowseTeamsRspStatus);
  On(ServerEvents::handleTeamLeaveRsp, &TeamSysMgr::HandleTeamLeaveStatus);
  On(ServerEvents::handleTeamJoinRsp, &TeamSysMgr::HandleteamJoinStatus);
  On(ServerEvents::handleTeamAppliersRsp, &TeamSysMgr::HandleTeamApplierStatus);
  On(ServerEvents::handleTeamJoinAcceptRsp, &TeamSysMgr::HandleTeamJoinAcceptStatus);
  On(ServerEvents::handleTeamRejectApplierRsp, &TeamSysMgr::HandleTeamRejectApplierStatus);
  On(ServerEvents::handleTeamChangeLeaderRsp, &TeamSysMgr::HandleTeamChangeLeaderStatus);
  On(ServerEvents::handleTeamKickPartnerRsp, &TeamSysMgr::handleTeamKickPartnerStatus);
  On(ServerEvents::handleTeamAutoMatchRsp, &TeamSysMgr::HandleTeamAutomatchStatus);
  On(ServerEvents::handleTeamInviteRsp, &TeamSysMgr::HandleTeamInvitStatus);
  On(ServerEvents::handleTeamInvitePartner, &TeamSysMgr::HandleTeamInvitePartnerStatus);
  On(ServerEvents::handleTeamKicked, &TeamSysMgr::HandleTeamKickedStatus);
  On(ServerEvents::handleTeamAcceptInviteRsp, &TeamSysMgr::HandleTeamAcceptInviteStatus);
  On(ServerEvents::handleTeamFreshMatchInfoRsp, &TeamSysMgr::HandleTeamFreshmatchInfoRspStatus);
  On(ServerEvents::handleTeamMembersUpdate, &TeamSysMgr::HandleTeamMemberUpdateStatus);
  On(ServerEvents::handleTeamInfoUpdate, &TeamSysMgr::HandleTeamInfoUpdateStatus);
  On(ServerEvents::HandleNetworkDrop, &TeamSysMgr::HandleNetworkDrop);
}

// Fills only what is missing, so a repeated call keeps the lists that are there.
void TeamSysMgr::Init() {
  if (!TeamPartnweList) TeamPartnweList = Members::New();
  if (!JoinTeamInfoList) JoinTeamInfoList = Teams::New();
  if (!ApplicateDataList) ApplicateDataList = Members::New();
  if (!InviteTeamList) InviteTeamList = Teams::New();
}

// --- What is known.

bool TeamSysMgr::IsLeader() const {
  // Goes by the flag in the list of members, while Leads goes by the leader's number in the team's
  // record. Without myTeamInfo FindPartner finds nobody, so the answer is false until the team is
  // known.
  auto own = FindPartner(getPlayerDBId());
  return own && own->leader_flag_ != 0;
}

TeamSysMgr::Member TeamSysMgr::FindPartner(std::int64_t p_id) const {
  if (!myTeamInfo || !TeamPartnweList) return nullptr;
  return TeamPartnweList.Find([=](auto& member) { return member->p_id_ == p_id; });
}

// A whole team takes nobody in.
bool TeamSysMgr::SomebodyWaits() const {
  if (!myTeamInfo) return JoinTeamHaveReward();
  return IsLeader() && MyTeamHaveReward() && TeamPartnweList.Count() < membersOfTeam;
}

// The band is ten scenes long: dungeonScene + 9 becomes dungeonScene, while dungeonScene + 10
// stays as it is.
int TeamSysMgr::BandOf(int scene) {
  constexpr int scenesOfBand = 10;
  return scene >= dungeonScene && scene < dungeonScene + scenesOfBand ? dungeonScene : scene;
}

// MyTeamUI isn't cleared when the screen is closed, so the reference alone doesn't tell whether it
// is open; its gameObject does. The same goes for JoinTeamUI.
bool TeamSysMgr::IsMyTeamOpen() const {
  return MyTeamUI && MyTeamUI->gameObject;
}
bool TeamSysMgr::IsJoinTeamOpen() const {
  return JoinTeamUI && JoinTeamUI->gameObject;
}

void TeamSysMgr::SetMembers(const Members& members) {
  if (members) PutLeaderFirst(members);
  TeamPartnweList = members;
}
void TeamSysMgr::ShowMembers() {
  if (!IsMyTeamOpen()) return;
  MyTeamUI->ShowMyTeamItem();
  ShowApplicantDots();
}
// The member list becomes empty, not null: null means that the members are unknown and makes Show
// take them from the client. Invitations stay, as they don't belong to the team.
void TeamSysMgr::ForgetTeam() {
  TeamPartnweList = Members::New();
  ApplicateDataList = Members::New();
  myTeamInfo = nullptr;
}

// --- The screens.

void TeamSysMgr::SendTeamInfoMsg() {
  VornCore::HandleGMCmd("team_teaminfo");
}

void TeamSysMgr::Show() {
  LobbyPanel()->ItemPoppDestroy();
  // The client's own record decides which screen opens, not myTeamInfo, which is set only once
  // HandleTeamInfoStatus has run.
  if (game_client_->team_info_) {
    Arrive();
    // After a lost connection the list is null, and the client's copy fills in.
    if (!TeamPartnweList) SetMembers(game_client_->team_members_);
    if (!IsMyTeamOpen()) MyTeamUI = New<MyTeamSysUI>();
    MyTeamUI->Show();
    // As they were counted last, if ever.
    if (m_leadersWaiting + m_playersWaiting > 0) MyTeamUI->WaitAutomatch(m_leadersWaiting, m_playersWaiting);
  } else {
    if (!IsJoinTeamOpen()) JoinTeamUI = New<joinTeamSysUI>();
    VornCore::HandleGMCmd("team_browse_teams 0");
    JoinTeamUI->Show();
  }
  GameClientAdapter::answerAtOnce();
}

// The counts are asked for only while a screen is open, though the timer runs on regardless. It
// restarts from 0, so requests are at least 3 seconds apart: with steps of 0.5 seconds, one goes
// out on each sixth update. The second timer runs only while OnKeyIsCd is set; after 200 seconds
// it clears the flag and is wound up again for the next call.
void TeamSysMgr::UpdateSys(double) {
  auto passed = Clock::Delta();
  m_timer += passed;
  if (m_timer >= secondsBetweenCounts) {
    m_timer = 0;
    if (IsMyTeamOpen() || IsJoinTeamOpen()) VornCore::HandleGMCmd("team_fresh_matchinfo");
  }
  if (!OnKeyIsCd) return;
  m_oneKeyTimer -= passed;
  if (m_oneKeyTimer > 0) return;
  m_oneKeyTimer = secondsBetweenCalls;
  OnKeyIsCd = false;
}

void TeamSysMgr::JoinTeamDestroy() {
  if (!JoinTeamUI) return;
  JoinTeamUI->OnDestroy();
  // With the list of teams gone, the lobby's mark stands for applicants and no longer for
  // invitations.
  LobbyPanel()->haveRewardShow(MyTeamHaveReward());
}
void TeamSysMgr::MyTeamOnDestroy() {
  if (IsMyTeamOpen()) MyTeamUI->OnDestroy();
}
void TeamSysMgr::Destroy() {
  MyTeamOnDestroy();
  JoinTeamDestroy();
}

void TeamSysMgr::ChangeAutomatch(bool isAutoing) {
  if (MyTeamUI) MyTeamUI->ChangeAutomatchType(isAutoing);
}

void TeamSysMgr::updateInviteTeamList() {
  if (IsJoinTeamOpen()) JoinTeamUI->ShowInvirationItem();
  InvirationHaveReward();
  Changes::Tell();
}
void TeamSysMgr::InvirationHaveReward() {
  if (IsJoinTeamOpen()) LobbyPanel()->haveRewardShow(JoinTeamUI->haveReward(JoinTeamHaveReward()));
}
void TeamSysMgr::ShowApplicants() {
  if (!IsMyTeamOpen()) return;
  MyTeamUI->ShowApplicate();
  ShowApplicantDots();
}
// Callers must have checked IsMyTeamOpen, since MyTeamUI is used here without a check.
void TeamSysMgr::ShowApplicantDots() {
  LobbyPanel()->haveRewardShow(MyTeamUI->haveReward(MyTeamHaveReward()));
}

// --- The player's team has come, or is another one now.

void TeamSysMgr::HandleTeamInfoStatus(int ret, Team team, Members members, bool myTeamFlag,
                                      std::int64_t memberId, std::uint8_t joinFlag) {
  // Only news of the player's own team passes. A joinFlag of 1 means that memberId has joined, 0
  // that he has left.
  if (ret != TeamResult::Done || !myTeamFlag) return;
  std::int64_t own = getPlayerDBId();
  if (joinFlag == 1 && memberId != own) WelcomeMember(members, memberId);
  // The server wants to hear it once for each member.
  for (int i = 0; i < members.Count(); ++i) {
    VornCore::HandleGMCmd(Str("team_auto_match 0 0 ", sceneID, " 0 0"));
  }
  // The comparison has to come before myTeamInfo and the members are replaced: it needs the former
  // leader and finds the name of who left in the former list. Any joinFlag but 0 passes 0 on, for
  // nobody left.
  if (myTeamInfo) {
    CompareWithOldTeam(team, members, joinFlag == 0 ? memberId : 0);
  } else if (team->leader_id_ != own) {
    Toast(Str(Lang(3214), team->leaderName_, Lang(3215)));  // "You joined the team of", ""
  }
  // The server's setting is taken over only when the team is first learned of; later just a change
  // of leader does so, in CompareWithOldTeam. The test must stand before the next line, which sets
  // myTeamInfo.
  if (!myTeamInfo) TeamAutomatch = team->auto_match_ != 0;  // it may go on from before the game was closed
  myTeamInfo = team;
  // Whoever is in a team no longer searches for one.
  PersonAutomatch = false;
  sceneID = BandOf(team->scene_id_);
  minLv = team->min_lev_;
  maxLv = team->max_lev_;
  SetMembers(members);
  // A player who was still looking at the list of teams is moved on to the screen that Show picks.
  if (!IsJoinTeamOpen()) return;
  JoinTeamDestroy();
  Show();
}

void TeamSysMgr::WelcomeMember(const Members& members, std::int64_t memberId) {
  // The name comes from the new list, as the stored one may not have the newcomer yet.
  auto joined = members.Find([=](auto& member) { return member->p_id_ == memberId; });
  if (!joined) return;
  Toast(Str(TextLayout::Literal(joined->playerName_), Lang(3210)));  // "joined the team"
  RemoveApplicant(memberId);
  if (!IsMyTeamOpen()) return;
  // The caller stores the members as well, but only after this returns, and ShowMembers needs them
  // now.
  SetMembers(members);
  ShowMembers();
  ShowApplicants();
}

void TeamSysMgr::CompareWithOldTeam(const Team& team, const Members& members, std::int64_t gone) {
  // This must precede SetMembers, as the new list no longer has to contain who left.
  auto left = gone ? FindPartner(gone) : nullptr;
  if (left) {
    Toast(Str(TextLayout::Literal(left->playerName_), Lang(3211)));  // "left the team"
    SetMembers(members);
    ShowMembers();
  }
  // With the same leader the rest is skipped, so TeamAutomatch keeps its value when a member
  // merely comes or goes.
  if (myTeamInfo->leader_id_ == team->leader_id_) return;
  TeamAutomatch = team->auto_match_ != 0;
  if (IsMyTeamOpen()) {
    SetMembers(members);
    ShowMembers();
    MyTeamUI->AutomatchType(TeamAutomatch);
  }
  // "You lead the team now", "The new leader:"
  Toast(Leads(team) ? Lang(3212) : Str(Lang(3213), team->leaderName_));
}

void TeamSysMgr::HandleTeamCreateRspStatus(int ret) {
  ToastFor(ret, {{TeamResult::InTeam, 3216}});  // "You are in a team already"
  if (ret != TeamResult::Done) return;
  // The list is null after a lost connection, and then no screen is opened here.
  if (TeamPartnweList) Show();
  TeamAutomatch = false;
  if (IsMyTeamOpen()) MyTeamUI->AutomatchType(false);
  // A new team may call everybody at once, without waiting out what is left of the 200 seconds.
  m_oneKeyTimer = secondsBetweenCalls;
  OnKeyIsCd = false;
}

// The toast needs the leader's name from myTeamInfo, so ForgetTeam comes after it. The other
// branch serves the leader himself and the case that the team isn't known. Invitations are dropped
// too, unlike after a removal.
void TeamSysMgr::HandleTeamLeaveStatus(int ret) {
  if (ret != TeamResult::Done) return;
  if (myTeamInfo && !Leads(myTeamInfo)) {
    Toast(Str(Lang(3217), myTeamInfo->leaderName_, Lang(3218)));  // "You left the team of", ""
  } else {
    Toast(3219);  // "You left the team"
    LobbyPanel()->haveRewardShow(false);
  }
  MyTeamOnDestroy();
  ForgetTeam();
  InviteTeamList = Teams::New();
}

void TeamSysMgr::HandleTeamKickedStatus(int ret) {
  if (ret != TeamResult::Done) return;
  ForgetTeam();
  MyTeamOnDestroy();
  LobbyPanel()->SwitchPanel(LobbyPanelType::task);
  Toast(3240);  // "You were removed from the team"
}

void TeamSysMgr::HandleTeamMemberUpdateStatus(int teamId) {
  // The members are stored whichever screen is open; only an open list of teams is then exchanged
  // through Show.
  SetMembers(getTeamPartnerList(teamId));
  if (!IsJoinTeamOpen()) return;
  JoinTeamDestroy();
  Show();
}

void TeamSysMgr::HandleTeamInfoUpdateStatus(int teamId) {
  auto team = getTeamInfo(teamId);
  if (!team) return;
  sceneID = BandOf(team->scene_id_);
  minLv = team->min_lev_;
  maxLv = team->max_lev_;
  // Holds for each scene of the band, since BandOf has already turned dungeonScene + 3, for
  // example, into dungeonScene. For other goals just the stored values change.
  bool isOfBand = sceneID == dungeonScene;
  if (isOfBand && IsMyTeamOpen()) MyTeamUI->ChangeGoalAndlevelimit(sceneID, minLv, maxLv);
}

// Null marks the team as unknown: Show then fetches the members again, and the cleared
// m_isAskedFor lets Arrive send its request once more. Applicants and invitations are kept.
void TeamSysMgr::HandleNetworkDrop() {
  TeamPartnweList = nullptr;
  myTeamInfo = nullptr;
  m_isAskedFor = false;
}

void TeamSysMgr::Arrive() {
  // The exchange gives back the former value, so the first call sends the request and later ones
  // do nothing until the connection drops.
  if (!std::exchange(m_isAskedFor, true)) SendTeamInfoMsg();
}

// --- Members.

void TeamSysMgr::HandleTeamChangeLeaderStatus(int ret) {
  ToastFor(ret, {{TeamResult::NotFound, 3233}});  // "That player can't be found"
  // This only redraws from the stored list; the new leader is taken in when HandleTeamInfoStatus
  // brings the team.
  if (ret == TeamResult::Done) ShowMembers();
}
void TeamSysMgr::handleTeamKickPartnerStatus(int ret) {
  if (ret != TeamResult::Done) return;
  IsMyTeamOpen() ? ShowMembers() : LobbyPanel()->ShowPanelUI();
}

void TeamSysMgr::HandleTeamAutomatchStatus(int ret, int, std::int64_t err_player) {
  // The same code answers a team's search for members and a single player's search for a team;
  // myTeamInfo tells which of the two has to be switched off.
  if (ret == TeamResult::Busy) {
    if (myTeamInfo) {
      Toast(3235);  // "Members can't be found automatically now"
      TeamAutomatch = false;
      if (IsMyTeamOpen()) MyTeamUI->AutomatchType(false);
    } else {
      PersonAutomatch = false;
      if (IsJoinTeamOpen()) JoinTeamUI->AutomatchType(false);
    }
  }
  // A successful answer can still name one member who doesn't fit the goal; 0 stands for none.
  if (ret != TeamResult::Done || !err_player || !TeamPartnweList) return;
  for (const auto& member : TeamPartnweList) {
    // "can't take part in the team's goal"
    if (member->p_id_ == err_player) Toast(Str(TextLayout::Literal(member->playerName_), Lang(3234)));
  }
}

void TeamSysMgr::HandleTeamFreshmatchInfoRspStatus(int ret, int teamNum, int partnerNum) {
  if (ret != TeamResult::Done) return;
  // The counts are kept even with no screen open, so that Show can display them as soon as the
  // team's screen opens.
  m_leadersWaiting = teamNum;
  m_playersWaiting = partnerNum;
  if (IsMyTeamOpen()) MyTeamUI->WaitAutomatch(teamNum, partnerNum);
  if (IsJoinTeamOpen()) JoinTeamUI->AutomatchLabelUpdate(teamNum, partnerNum);
}

// --- Who asks to join.

void TeamSysMgr::HandleTeamApplierStatus(int ret, Members appliers) {
  ToastFor(ret, {{TeamResult::NotAllowed, 3227},  // "Only the leader sees who asks to join"
                 {TeamResult::Busy, 3228}});      // "Nobody can join now"
  if (ret != TeamResult::Done) return;
  // An answer without a list leaves the former applicants in place.
  if (appliers) ApplicateDataList = appliers;
  if (IsLeader()) ShowApplicants();
}

// Makes a new list without this number; if it isn't there, the same applicants remain.
void TeamSysMgr::RemoveApplicant(std::int64_t p_id) {
  ApplicateDataList = ApplicateDataList.FindAll([=](auto& applicant) { return applicant->p_id_ != p_id; });
}

void TeamSysMgr::HandleTeamJoinAcceptStatus(int ret, std::int64_t p_id) {
  // The name is looked up among the members, so who isn't listed yet gets no toast here;
  // WelcomeMember can greet him when the team's record comes.
  if (auto joined = ret == TeamResult::Done ? FindPartner(p_id) : nullptr)
    Toast(Str(TextLayout::Literal(joined->playerName_), Lang(3229)));  // "joined the team"
  ToastFor(ret, {{TeamResult::Full, 3230},                             // "The team is full"
                 {TeamResult::InTeam, 3231},                           // "That player has a team already"
                 {TeamResult::Offline, 3232}});                        // "That player is offline"
  // The applicant goes whatever the result: one who is offline or has a team already also leaves
  // the list.
  RemoveApplicant(p_id);
  ShowApplicants();
}

void TeamSysMgr::HandleTeamRejectApplierStatus(int ret, std::int64_t p_id) {
  // Unlike an acceptance, a refusal that failed leaves the applicant in the list.
  if (ret != TeamResult::Done) return;
  RemoveApplicant(p_id);
  if (!IsMyTeamOpen()) return;
  MyTeamUI->ChangeMyTeamBtnType(MyTeamBtnType::Applicate);
  ShowApplicantDots();
}

// --- Other teams, and what they offer.

void TeamSysMgr::HandleTeamBrowseTeamsRspStatus(int ret, Teams teams) {
  if (ret != TeamResult::Done) return;
  // Without a list in the answer the former teams stay, and an existing screen is told all the
  // same.
  if (teams) JoinTeamInfoList = teams;
  if (JoinTeamUI) JoinTeamUI->HandleNewTeams();
}

void TeamSysMgr::HandleteamJoinStatus(int ret) {
  // Done means only that the request was sent; the team itself arrives through
  // HandleTeamInfoStatus.
  ToastFor(ret, {{TeamResult::Done, 3220},         // "You asked to join"
                 {TeamResult::NotFound, 3222},     // "That team is gone"
                 {TeamResult::Full, 3224},         // "The team is full"
                 {TeamResult::NotAllowed, 3225},   // "This team can't be joined"
                 {TeamResult::AskedBefore, 3221},  // "You have asked already"
                 {TeamResult::WrongLevel, 3223},   // "Your level doesn't suit the team"
                 {TeamResult::Busy, 3226}});       // "That team is in a dungeon"
}

void TeamSysMgr::HandleTeamInvitStatus(int ret) {
  ToastFor(ret, {{TeamResult::NotFound, 3236},         // "That player can't be found"
                 {TeamResult::Full, 3237},             // "The team is full"
                 {TeamResult::InTeam, 3239},           // "That player has a team already"
                 {TeamResult::InvitedBefore, 3238}});  // "Invited already"
}

void TeamSysMgr::HandleTeamInvitePartnerStatus(Team team) {
  if (team) InviteTeamList.Add(team);
  InvirationHaveReward();
  // InvirationHaveReward does nothing unless the list of teams is open, so the lobby's mark is set
  // here from the number of invitations in either case.
  LobbyPanel()->haveRewardShow(JoinTeamHaveReward());
}

void TeamSysMgr::HandleTeamAcceptInviteStatus(int ret) {
  ToastFor(ret, {{TeamResult::Full, 3242},        // "The team is full"
                 {TeamResult::NotFound, 3241}});  // "That team is gone"
  if (ret == TeamResult::Done) {
    InvirationHaveReward();
    // Show goes by the client's record, so it opens the team's screen if the team has arrived
    // there, and otherwise the list of teams.
    Show();
  }
  LobbyPanel()->haveRewardShow(JoinTeamHaveReward());
}

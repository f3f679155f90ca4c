// TeamSysMgr: the player's own team: who is in it, which teams can be joined, who asks to join and who has
// invited the player. It hears of the server from its first use on, and opens the screen that fits: that of
// the team, or the list of teams for who has none.
//
//   TeamSysMgr::GetInstance()->Show();
#pragma once

#include "abi/RecordNames.h"
#include "game/core/ServerListener.h"
#include "game/core/TheOne.h"

class MyTeamSysUI;
class joinTeamSysUI;

class TeamSysMgr : public ServerListener, public Single<TeamSysMgr> {
 public:
  using Team = Ref<GameClient::KTeamInfo_Pack>;
  using Teams = List<Team>;
  using Member = Ref<GameClient::KTeamPartner_Pack>;
  using Members = List<Member>;

  static constexpr int highestLevel = 120;

  TeamSysMgr();
  void Init();

  bool IsLeader() const;
  Member FindPartner(std::int64_t p_id) const;
  bool MyTeamHaveReward() const { return ApplicateDataList.Count() > 0; }
  bool JoinTeamHaveReward() const { return InviteTeamList.Count() > 0; }
  bool SomebodyWaits() const;    // for the player: to join his team, or for him to join theirs
  static int BandOf(int scene);  // the scenes of one band count as its first

  void Arrive();  // in the lobby: it asks for the team, and again after a lost connection
  void SendTeamInfoMsg();
  void Show();
  void UpdateSys(double time);
  void JoinTeamDestroy();
  void MyTeamOnDestroy();
  void Destroy() override;  // the screens; it goes on listening
  void ChangeAutomatch(bool isAutoing);
  void updateInviteTeamList();
  void InvirationHaveReward();

  Members TeamPartnweList;  // the leader first; none after the connection was lost
  Team myTeamInfo;          // none without a team
  Teams JoinTeamInfoList;
  Members ApplicateDataList;
  Teams InviteTeamList;
  Ref<joinTeamSysUI> JoinTeamUI;
  Ref<MyTeamSysUI> MyTeamUI;
  bool OnKeyIsCd = false;  // everybody was invited a short while ago
  int sceneID = 1;
  int minLv = 0, maxLv = highestLevel;
  bool TeamAutomatch = false, PersonAutomatch = false;

 private:
  bool m_isAskedFor = false;

  bool IsMyTeamOpen() const;
  bool IsJoinTeamOpen() const;
  void SetMembers(const Members& members);
  void ShowMembers();
  void ShowApplicants();
  void ShowApplicantDots();
  void ForgetTeam();
  void RemoveApplicant(std::int64_t p_id);

  void HandleTeamInfoStatus(int ret, Team team, Members members, bool myTeamFlag, std::int64_t memberId,
                            std::uint8_t joinFlag);
  void WelcomeMember(const Members& members, std::int64_t memberId);
  void CompareWithOldTeam(const Team& team, const Members& members, std::int64_t gone);
  void HandleTeamCreateRspStatus(int ret);
  void HandleTeamBrowseTeamsRspStatus(int ret, Teams teams);
  void HandleTeamLeaveStatus(int ret);
  void HandleteamJoinStatus(int ret);
  void HandleTeamApplierStatus(int ret, Members appliers);
  void HandleTeamJoinAcceptStatus(int ret, std::int64_t p_id);
  void HandleTeamRejectApplierStatus(int ret, std::int64_t p_id);
  void HandleTeamChangeLeaderStatus(int ret);
  void handleTeamKickPartnerStatus(int ret);
  void HandleTeamAutomatchStatus(int ret, int cls, std::int64_t err_player);
  void HandleTeamInvitStatus(int ret);
  void HandleTeamInvitePartnerStatus(Team team);
  void HandleTeamKickedStatus(int ret);
  void HandleTeamAcceptInviteStatus(int ret);
  void HandleTeamFreshmatchInfoRspStatus(int ret, int teamNum, int partnerNum);
  void HandleTeamMemberUpdateStatus(int teamId);
  void HandleTeamInfoUpdateStatus(int teamId);
  void HandleNetworkDrop();

  int m_leadersWaiting = 0, m_playersWaiting = 0;
  float m_timer = 0;        // since the waiting teams were last counted
  float m_oneKeyTimer = 0;  // until everybody can be invited again
};

inline Ref<TeamSysMgr> Teams() {
  return TeamSysMgr::GetInstance();
}

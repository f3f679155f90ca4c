// Teams: the player's own is kept; other teams, those who apply and invitations are only told.
#include "abi/SocialRecords.h"
#include "abi/TeamResults.h"
#include "game/native/Client.h"
#include "game/native/callbacks/Callbacks.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/native/model/Player.h"

using namespace GameClient;

namespace {

// Both go together. The list is let go, not emptied, because listeners may have been given the
// same one.
void LeaveTeam() {
  game_client_->team_members_ = nullptr;
  game_client_->team_info_ = nullptr;
}

// The new list belongs to the client before it is filled. If the third of three partners is null,
// First throws and the client is left with the first two.
List<Ref<KTeamPartner_Pack>> TakeMembers(int count, const Records<KTeamPartner_Pack>& partners) {
  auto members = game_client_->team_members_ = List<Ref<KTeamPartner_Pack>>::New();
  return partners.First(count, members);
}

}  // namespace

namespace GameClientAdapter {

void handleTeamTeamInfoCmd(int ret, Ref<KTeamInfo_Pack> team, int count, Records<KTeamPartner_Pack> partners,
                           std::int64_t memberId, std::uint8_t joinFlag) {
  if (ret != TeamResult::Done)
    return ServerEvents::handleTeamTeamInfo(ret, nullptr, nullptr, false, memberId, joinFlag);
  // Needed throws for an absent team before a partner is copied. The members go to a list of their
  // own, so a failure here leaves the client's team as it was.
  auto members = (Needed(team), partners.First(count));
  bool isMine = IsMyTeam(members);
  // Another team is only passed on to listeners and must not replace our own.
  if (isMine) {
    game_client_->team_info_ = team;
    game_client_->team_members_ = members;
  }
  ServerEvents::handleTeamTeamInfo(ret, team, members, isMine, memberId, joinFlag);
}

void handleTeamReadyUpdateCmd(int count, Records<KTeamPartner_Pack> partners) {
  ServerEvents::handleTeamReadyUpdate(TakeMembers(count, partners));
}
// The leader, who asked, is asked nothing.
void handleTeamShowReadyCheckCmd(int count, Records<KTeamPartner_Pack> partners) {
  auto team = game_client_->team_info_;
  // Returns before TakeMembers, so the leader's member list isn't renewed either. While no team is
  // known, the check is shown.
  if (team && team->leader_id_ == getPlayerDBId()) return;
  ServerEvents::handleTeamShowReadyCheck(TakeMembers(count, partners));
}

void handleTeamKicked(int) {
  LeaveTeam();
}
void handleTeamLeaveRsp(int ret) {
  // With another result the player is still in the team, so it is kept.
  if (ret == TeamResult::Done) LeaveTeam();
}

void handleTeamBrowseTeamsRspCmd(int ret, int count, Records<KTeamInfo_Pack> teams) {
  ServerEvents::handleTeamBrowseTeamsRsp(ret, teams.First(count));
}
void handleTeamAppliersRspCmd(int ret, int count, Records<KTeamPartner_Pack> partners) {
  // After a failure listeners get no list at all, which differs from an empty one, where nobody
  // applies. The partners aren't read then.
  ServerEvents::handleTeamAppliersRsp(ret, ret == TeamResult::Done ? partners.First(count) : nullptr);
}
void handleTeamInvitePartnerCmd(Ref<KTeamInfo_Pack> team) {
  ServerEvents::handleTeamInvitePartner(Needed(team));
}

void handleTeamMsgCmd(int cmd, int, std::int64_t p0, std::int64_t, std::int64_t, std::int64_t) {
  // The team's number arrives as 64 bits and is cut to an int. Other commands than the two below
  // are ignored.
  int team = static_cast<int>(p0);
  if (cmd == TeamNews::Members) ServerEvents::handleTeamMembersUpdate(team);
  if (cmd == TeamNews::Goal) ServerEvents::handleTeamInfoUpdate(team);
}

void handlePersonalMsgCmd(int cmd, int ret, std::int64_t, std::int64_t, std::int64_t, std::int64_t) {
  if (cmd == PersonalNews::LineUp) ServerEvents::handlePersonalLineupRsp(ret);
}

}  // namespace GameClientAdapter

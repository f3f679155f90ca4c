/*
 * Shows one team's invitation and carries out the player's answer. Accepting sends a command with
 * the ids of the leader and the team, drops the invitation and calls JoinTeamDestroy. Declining
 * sends no command from here and only drops it from the list.
 */
#include "game/pve/team/InvirationTeamItemUI.h"

#include "abi/SocialRecords.h"
#include "game/core/VornCore.h"
#include "game/pve/team/TeamSysMgr.h"
#include "game/pve/team/UILobbyTeamPanel.h"
#include "game/ui/VNCommonFunc.h"

using namespace VNCommonFunc;

InvirationTeamItemUI::InvirationTeamItemUI(Ref<GameObject> go) : m_gameObject(go) {
  AddBtnMsg(go, "Btn_Entry", {this, &InvirationTeamItemUI::Accept});
  AddBtnMsg(go, "Btn_no", {this, &InvirationTeamItemUI::Decline});
}

void InvirationTeamItemUI::Show(Ref<GameClient::KTeamInfo_Pack> team) {
  m_info = team;
  ShowPlayer(m_gameObject,
             {team->leader_head_icon_, team->leaderName_, team->leader_lev_, team->leader_vip_});
}

void InvirationTeamItemUI::Accept(Ref<GameObject>) {
  VornCore::HandleGMCmd(Str("team_accept_invite ", m_info->leader_id_, " ", m_info->id_));
  TeamSysMgr::GetInstance()->InviteTeamList.Remove(m_info);
  TeamSysMgr::GetInstance()->JoinTeamDestroy();
}

void InvirationTeamItemUI::Decline(Ref<GameObject>) {
  auto sys = TeamSysMgr::GetInstance();
  // Before the calls below, so that the list and the lobby's mark go by what is left.
  sys->InviteTeamList.Remove(m_info);
  sys->updateInviteTeamList();
  UILobbyTeamPanel::GetInstance()->haveRewardShow(sys->JoinTeamHaveReward());
}

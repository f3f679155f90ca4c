#include "game/pve/team/InvirationTeamItemUI.h"

#include "abi/SocialRecords.h"
#include "game/core/VornCore.h"
#include "game/pve/team/TeamSysMgr.h"
#include "game/pve/team/UILobbyTeamPanel.h"
#include "game/ui/VNCommonFunc.h"

using namespace VNCommonFunc;

InvirationTeamItemUI::InvirationTeamItemUI(Ref<GameObject> go) : gameObject(go) {
  SetCaptions(go, {{"Btn_Entry", 3196}, {"Btn_no", 3197}});
  AddBtnMsg(go, "Btn_Entry", {this, &InvirationTeamItemUI::Accept});
  AddBtnMsg(go, "Btn_no", {this, &InvirationTeamItemUI::Decline});
}

void InvirationTeamItemUI::Show(Ref<GameClient::KTeamInfo_Pack> team) {
  info = team;
  ShowPlayer(gameObject, {team->leader_head_icon_, team->leaderName_, team->leader_lev_, team->leader_vip_});
}

void InvirationTeamItemUI::Accept(Ref<GameObject>) {
  VornCore::HandleGMCmd(Str("team_accept_invite ", info->leader_id_, " ", info->id_));
  TeamSysMgr::GetInstance()->InviteTeamList.Remove(info);
  TeamSysMgr::GetInstance()->JoinTeamDestroy();
}

void InvirationTeamItemUI::Decline(Ref<GameObject>) {
  auto sys = TeamSysMgr::GetInstance();
  sys->InviteTeamList.Remove(info);
  sys->updateInviteTeamList();
  UILobbyTeamPanel::GetInstance()->haveRewardShow(sys->JoinTeamHaveReward());
}

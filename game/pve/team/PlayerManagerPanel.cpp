/*
 * Offers what can be done about a chosen member of the team: chat, ask for friendship, look at the
 * line-up, and for the leader hand over the lead or dismiss. MyTeamItemUI makes the panel and
 * calls Show at once, giving it the row to be unmarked later. Greyed buttons keep their handlers,
 * so Command and AskForFriend test again at the touch. Apart from the line-up and a refusal, a
 * touch ends in OnDestroy.
 */
#include "game/pve/team/PlayerManagerPanel.h"

#include "abi/SocialRecords.h"
#include "engine/draw/TextLayout.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/native/model/Player.h"
#include "game/pve/team/MyTeamSysUI.h"
#include "game/pve/team/TeamSysMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Rewards.h"

using namespace VNCommonFunc;

static const Theme::Names managerNames{{"button_setting_tab_0", "button1_0"}};

static void Grey(const Ref<GameObject>& panel, const char* button) {
  panel->FindComponent<Sprite>(button)->SetSpriteName("button_setting_tab_0");
}

PlayerManagerPanel::PlayerManagerPanel(Ref<GameObject> go, Ref<GameClient::KTeamPartner_Pack> data)
    : m_gameObject(go), m_data(data) {
  AddBtnMsg(go, "bg", {this, [this](Ref<GameObject>) { OnDestroy(); }});
  AddBtnMsg(go, "Btn_SendMsg", {this, &PlayerManagerPanel::SendMsg});
  AddBtnMsg(go, "Btn_AskForFriend", {this, &PlayerManagerPanel::AskForFriend});
  AddBtnMsg(go, "Btn_Captain",
            {this, [this](Ref<GameObject>) { Command("team_change_leader ", 3167, 3168); }});
  AddBtnMsg(go, "btn_KickTeam",
            {this, [this](Ref<GameObject>) { Command("team_kick_partner ", 3169, 3170); }});
  AddBtnMsg(go, "btn_LookLineup", {this, [this](Ref<GameObject>) {
                                     PublicDialogSys::GetInstance()->ShowLineupDialog(this->m_data->p_id_);
                                   }});
}

void PlayerManagerPanel::Show(Ref<MyTeamItemUI> item) {
  m_itemUI = item;
  if (!TeamSysMgr::GetInstance()->IsLeader() || m_data->p_id_ == GameClient::getPlayerDBId()) BtnEnable();
  if (PubMethod::IsFriend(m_data->playerName_)) Grey(m_gameObject, "Btn_AskForFriend");
}

void PlayerManagerPanel::BtnEnable() {
  for (const char* button : {"Btn_Captain", "btn_KickTeam"}) Grey(m_gameObject, button);
}

void PlayerManagerPanel::SendMsg(Ref<GameObject>) {
  auto player = New<LobbyPlayerInfo>();
  player->m_dbPlayerID = m_data->p_id_;
  player->headIconId = m_data->head_icon_;
  player->m_playerLv = m_data->lev_;
  player->m_vipLevel = m_data->vip_;
  player->m_playerName = m_data->playerName_;
  player->faminlyName = m_data->familyName_;
  auto chat = New<ChangeSysPara>(ESubSys::Friend);
  // Set before GoTo, as nothing else here tells the next screen whom to write to.
  chat->optionalParam = player;
  GoTo(chat);
  OnDestroy();
}

void PlayerManagerPanel::AskForFriend(Ref<GameObject>) {
  if (PubMethod::IsFriend(m_data->playerName_)) return Toast(3166);  // "You are friends already"
  // A name that CanBeNamed turns down is not asked, yet the panel closes all the same.
  if (CanBeNamed(m_data->playerName_)) PubMethod::AskForFriendship(m_data->playerName_);
  OnDestroy();
}

void PlayerManagerPanel::Command(const char* verb, int done, int refusal) {
  if (!TeamSysMgr::GetInstance()->IsLeader()) return Toast(refusal);
  // For id 42 the kick sends "team_kick_partner 42". The toast below follows the sending and
  // doesn't wait for an answer.
  VornCore::HandleGMCmd(Str(verb, m_data->p_id_));
  Toast(Str(Lang(done), TextLayout::Literal(m_data->playerName_)));
  OnDestroy();
}

void PlayerManagerPanel::OnDestroy() {
  Destroy(std::exchange(m_gameObject, nullptr));
  // Once for each panel: ChangeItemType is a switch, so a second call would find the row unmarked,
  // mark it and open a new panel.
  m_itemUI->ChangeItemType();
}

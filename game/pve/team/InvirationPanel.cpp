/*
 * Lets the leader invite friends or family members by name. InvirationPanel offers the sources; a
 * touch on one opens a window with an InvirationFriendPanel, which makes an InvirationItemUI for
 * each person, and the row's button sends the invitation. Show has to come before a touch, because
 * the lists open their windows through the team screen it stores. The lists are read from what the
 * client already holds, and nothing here loads them.
 */
#include "game/pve/team/InvirationPanel.h"

#include "abi/FamilyRecords.h"
#include "abi/SocialRecords.h"
#include "engine/ui/Layout.h"
#include "game/core/VornCore.h"
#include "game/native/model/Player.h"
#include "game/pve/team/MyTeamSysUI.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using namespace VNCommonFunc;

// --- Somebody to invite.

InvirationItemUI::InvirationItemUI(Ref<GameObject> go) : m_gameObject(go) {
  AddBtnMsg(go, "Btn_Entry", {this, &InvirationItemUI::buttonClick});
}

void InvirationItemUI::ShowFriend(Ref<SPlayerFriendInfo> info) {
  m_name = info->name_;
  // Kept until the touch, as buttonClick is shared and can't tell a friend from a member of the
  // family.
  m_invited = 3194;
  ShowPlayer(m_gameObject, {info->headIcon_id_, m_name, info->level_, info->vip_level_});
}

void InvirationItemUI::ShowFamily(Ref<SFamilyPlayer_Pack> info) {
  m_name = info->name_;
  m_invited = 3195;
  ShowPlayer(m_gameObject, {info->head_id_, m_name, info->lev_, info->vip_});
  if (info->online_) return;
  SetUsable(m_gameObject->Find("Btn_Entry"), false);
}

void InvirationItemUI::buttonClick(Ref<GameObject>) {
  // The name becomes part of the command's text, so one that CanBeNamed turns down sends nothing
  // and brings no toast from here.
  if (!CanBeNamed(m_name)) return;
  VornCore::HandleGMCmd(Str("team_invite 0 ", m_name));
  Toast(Str(Lang(m_invited), m_name));
}

// --- All of them.

InvirationFriendPanel::InvirationFriendPanel(Ref<GameObject> go) : m_gameObject(go) {
  // "Nobody to invite", "Make friends or join a family"
  Widgets::SetText(go->Find("none"), "Label", Str(Lang(3191), "\n", Lang(3192)));
  AddBtnMsg(go, "Btn_Back", {this, [this](Ref<GameObject>) { Destroy(m_gameObject); }});
}

// The member pointer picks how a row is filled, and Player follows from the list, so both kinds of
// people share the empty notice and the layout.
template <class Player>
void InvirationFriendPanel::ShowRows(const List<Ref<Player>>& list,
                                     void (InvirationItemUI::*show)(Ref<Player>)) {
  m_gameObject->Find("none")->SetActive(list.Count() == 0);
  auto grid = m_gameObject->Find("Grid");
  for (const auto& player : list) {
    auto row = New<InvirationItemUI>(MakeTeamObject("InvirationFriendItem", grid));
    ((*row).*show)(player);
  }
  grid->Get<Layout>()->Reposition();
}
void InvirationFriendPanel::ShowFriendItem(List<Ref<SPlayerFriendInfo>> list) {
  ShowRows(list, &InvirationItemUI::ShowFriend);
}
void InvirationFriendPanel::ShowFamilyItem(List<Ref<SFamilyPlayer_Pack>> list) {
  ShowRows(list, &InvirationItemUI::ShowFamily);
}

// --- From where.

InvirationPanel::InvirationPanel(Ref<GameObject> go) : m_gameObject(go) {
  static constexpr std::pair<const char*, InvirationFriendType> buttons[] = {
      {"bg", InvirationFriendType::None},
      {"Btn_Friend", InvirationFriendType::Friend},
      {"Btn_Family", InvirationFriendType::family},
      {"Btn_Nearby", InvirationFriendType::Nearby}};
  for (auto [name, type] : buttons) {
    auto button = go->Find(name);
    // MyTeamSysUI::Show wraps the same object in a new panel each time, so a button may already
    // carry an earlier panel's handler.
    if (button) ChangeBtnMsg(button, {this, [this, type](Ref<GameObject>) { ChangeInvirationType(type); }});
  }
  go->SetActive(false);
}

void InvirationPanel::Show(Ref<MyTeamSysUI> ui) {
  m_teamUI = ui;
  m_gameObject->SetActive(true);
  m_teamUI->ChangeInvirationBtnType(true);
}

void InvirationPanel::ChangeInvirationType(InvirationFriendType type) {
  if (type == InvirationFriendType::Friend) FriendList();
  if (type == InvirationFriendType::family) FamilyList();
  if (type == InvirationFriendType::None) OnDestyoy();
}

void InvirationPanel::FriendList() {
  auto friends = game_client_->friend_sys_ ? game_client_->friend_sys_->friends_ : nullptr;
  if (friends)
    New<InvirationFriendPanel>(m_teamUI->OpenWindow("InvirationFriendPanel"))->ShowFriendItem(friends);
}

void InvirationPanel::FamilyList() {
  if (!IsInFamily()) return Toast(2476);  // "Not in a family"
  // MyTeamSysUI::OnInvite sends the request for this list when it is null, so at a quick touch it
  // can still be null.
  auto members = game_client_->family_members_;
  if (!members) return Toast(3187);  // "The family's members can't be read"
  // The player's own entry is left out, so a family of one shows the empty notice.
  auto others = members.FindAll([](auto& member) { return member->player_id_ != getPlayerDBId(); });
  New<InvirationFriendPanel>(m_teamUI->OpenWindow("InvirationFriendPanel"))->ShowFamilyItem(others);
}

void InvirationPanel::OnDestyoy() {
  if (m_teamUI) m_teamUI->ChangeInvirationBtnType(false);
  m_gameObject->SetActive(false);
}

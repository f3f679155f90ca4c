/*
 * Shows the card of a player and the list of players near, and carries out what the card's buttons
 * ask for. A press arrives as a RoleFunctionEvent, from which RoleFunctionManager takes the
 * RoleFunctionData and chooses by its type between chat, friendship, line-up, duel and blocking.
 * Both windows are kept for the next use and built anew once their root is gone.
 */
#include "game/social/players/RoleClickManager.h"

#include "abi/ActivityEnums.h"
#include "engine/draw/TextLayout.h"
#include "game/core/SessionRecords.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/family/hall/FamilyRoleHandleMgr.h"
#include "game/lobby/scene/LobbyPlayerInfo.h"
#include "game/social/chat/ChatDialogMgr.h"
#include "game/social/chat/ChatSystem.h"
#include "game/social/players/RoleFunctionData.h"
#include "game/social/players/UIRoleClickScript.h"
#include "game/social/players/UIRoleListScript.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Rewards.h"

using VNEnum::PlayerFunctionEnum;

// --- The card and the list.

void RoleClickManager::Close() {
  // Each member is emptied before its window is destroyed, so a second Close finds nothing to do.
  if (auto ui = std::exchange(m_roleclickUI, nullptr)) ui->Destroy();
  if (auto ui = std::exchange(m_roleListUI, nullptr)) {
    // The list registered itself when it was built; without this the event manager would still
    // have it as a handler after its end.
    VornCore::GetInstance()->GetEventMgr()->UnregisterHandler(ui);
    ui->Destroy();
  }
}

RoleClickManager::RoleClickManager() {
  // Called for what its constructor does: it registers for RoleFunctionEvent, and before that a
  // press on the card would not reach opreateClickEvent.
  RoleFunctionManager::GetInstance();
  FamilyRoleHandleMgr::GetInstance();
}

void RoleClickManager::showFunctionUI(Ref<LobbyPlayerInfo> player, VNEnum::PlayerSceneEnum scene,
                                      Vec3 position) {
  // The script can still be there when its root is not, so both are tested before the card is used
  // again.
  if (!m_roleclickUI || !m_roleclickUI->GetRoot()) m_roleclickUI = New<UIRoleClickScript>();
  m_roleclickUI->Show(player, scene);
  m_roleclickUI->GetRoot()->SetLocalPosition(position);
  // The arguments are held by value, so the same player, scene and position can be shown later,
  // when the caller's own are gone.
  m_showsCard = [=] { GetInstance()->showFunctionUI(player, scene, position); };
}

std::function<void()> RoleClickManager::OpenCard() const {
  // m_showsCard stays set after the card is hidden or closed, so the card itself is asked. Whoever
  // wants to bring the card back has to fetch this while it is still open.
  return m_roleclickUI && m_roleclickUI->IsEnabled() ? m_showsCard : nullptr;
}

void RoleClickManager::showRoleListUI(VNEnum::PlayerSceneEnum scene) {
  if (!m_roleListUI || !m_roleListUI->GetRoot()) {
    VornCore::GetInstance()->GetEventMgr()->UnregisterHandler(m_roleListUI);  // it went with its scene
    m_roleListUI = New<UIRoleListScript>();
  }
  m_roleListUI->Show(scene);
}

// --- What the card's buttons do.

RoleFunctionManager::RoleFunctionManager() {
  VornCore::GetInstance()->GetEventMgr()->RegisterHandler(EventMainType::RoleFunctionEvent, this);
}

bool RoleFunctionManager::HandleMessage(Ref<GameEvent> evt) {
  // An event whose Para holds something else is passed over, and still answered with true.
  if (evt->Para.Is<Ref<RoleFunctionData>>()) opreateClickEvent(evt->Para.As<Ref<RoleFunctionData>>());
  return true;
}

bool RoleFunctionManager::IsOpen(PlayerFunctionEnum function) {
  using enum GameClient::ELimitSystemType;
  static const Map<PlayerFunctionEnum, GameClient::ELimitSystemType> systems = {
      {PlayerFunctionEnum::PrivateChat, ELimitSystemType_Friend},
      {PlayerFunctionEnum::ADDFriend, ELimitSystemType_Friend},
      {PlayerFunctionEnum::InvitePK, ELimitSystemType_ApplyPvp}};
  // A function without an entry above counts as open: LookLineup can be used at any level, while
  // InvitePK waits for ELimitSystemType_ApplyPvp.
  return !systems.Contains(function) || PubMethod::CheckSysOpen(systems[function]);
}

// Deleting and blocking happen only after a question is answered, when this call has long
// returned. Their callbacks therefore hold what they need themselves: the id, or a reference to
// the player.
void RoleFunctionManager::opreateClickEvent(const Ref<RoleFunctionData>& function) {
  Ref<LobbyPlayerInfo> player = function->playerInfo;
  std::int64_t id = player->m_dbPlayerID;
  switch (function->RoleFunctionType) {
    case PlayerFunctionEnum::PrivateChat: {
      auto chat = New<ChangeSysPara>(ESubSys::Friend);
      chat->optionalParam = player;
      GoTo(chat);
      return;
    }
    case PlayerFunctionEnum::ADDFriend:
      return AddFriend(*player);
    case PlayerFunctionEnum::DeleteFriend:
      // "Do you want to remove", "from your friends?"
      return Ask(Str(Lang(1936), TextLayout::Literal(player->m_playerName), Lang(1937)),
                 {this, [id] { VornCore::HandleGMCmd(Str("deleteFriend ", id)); }});
    case PlayerFunctionEnum::LookLineup:
      return PublicDialogSys::GetInstance()->ShowLineupDialog(id);
    case PlayerFunctionEnum::InvitePK:
      VornCore::HandleGMCmd(Str("requestApplyPvp ", id));
      return Toast(1938);  // "You asked for a duel"
    case PlayerFunctionEnum::BlackList:
      return Ask(Lang(10246), {this, [this, player] { BlackList(*player); }});  // "Block this player?"
    // Types that are not handled here, such as those about families, end without effect.
    default:
      return;
  }
}

void RoleFunctionManager::AddFriend(const LobbyPlayerInfo& player) {
  // Friends are found by name, not by id, and this comes first, so a friend gets that answer even
  // where the system is closed.
  if (PubMethod::IsFriend(player.m_playerName)) {
    return Toast(Lang(1935, {TextLayout::Literal(player.m_playerName)}));  // "{0} is your friend already"
  }
  // An empty text means that the request may go out; otherwise it is the reason, shown as it
  // stands.
  Text refusal = PubMethod::CheckSysOpenWithWarningString(GameClient::ELimitSystemType_Friend, true, true);
  if (!refusal.IsEmpty()) return Toast(refusal);
  PubMethod::AskForFriendship(player.m_playerName);
}

void RoleFunctionManager::BlackList(const LobbyPlayerInfo& player) {
  auto record = New<BlackListRecord>();
  record->playerId = player.m_dbPlayerID;
  record->playerName = player.m_playerName;
  record->isBlocked = true;
  record->insertTime = static_cast<std::int64_t>(GameClient::getDateSec());
  // The black list is changed before the chat is refreshed and the list saved, so that both
  // already work with the new record.
  GameClient::game_client_->chat_system_->UpdateBlackList(record);
  ChatDialogMgr::GetInstance()->Refresh();
  VornCore::GetInstance()->GetDataMgr()->SaveChatBlackList();
  Toast(Lang(10730, {TextLayout::Literal(player.m_playerName)}));  // "What {0} says is not shown in the..."
}

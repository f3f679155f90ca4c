// Who is near, and who challenges the player to a duel.
#include "abi/SocialRecords.h"
#include "engine/base/Math.h"
#include "game/core/GameEvent.h"
#include "game/core/VornCore.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/InLobby.h"
#include "game/native/Client.h"
#include "game/native/config/ClientData.h"
#include "game/native/model/Player.h"
#include "game/social/players/InvitePKDialog.h"
#include "game/social/players/RoleClickManager.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/Heads.h"
#include "game/ui/widgets/NormalPlayerHeadUI.h"

using namespace GameClient;

namespace {

void ShowWhoIsNear() {
  bool inHall = LobbySceneMgr::m_curIdx == LevelIdx::FAMILY;
  RoleClickManager::GetInstance()->showRoleListUI(inHall ? VNEnum::PlayerSceneEnum::FamilyPlayer
                                                         : VNEnum::PlayerSceneEnum::LobbyPlayer);
}
const InLobby near({.button = "Button_NearBy",
                    .opens = &ShowWhoIsNear,
                    .atLogin = [] { RoleClickManager::GetInstance(); },  // hears of invitations
                    .closes = [] { RoleClickManager::GetInstance()->Close(); },
                    .place = []() -> std::function<void()> {
                      // If OpenCard gives an empty function, the list of those near is used
                      // instead.
                      auto card = RoleClickManager::GetInstance()->OpenCard();
                      return card ? card : &ShowWhoIsNear;
                    }});

// Challenges are known by when they end. Of several the one with the most time left counts.
struct Challenge {
  // Stays -1 when no challenge has time left. ShowChallenge looks up that key as well, finds
  // nobody and tells that the challenge has expired.
  std::int64_t end = -1;
  int seconds = 0;
};
Challenge Longest() {
  Challenge longest;
  for (auto end : game_client_->receive_pvp_list_.Keys()) {
    // Part seconds are cut: 12.9 become 12, and anything below one second becomes 0, which the
    // next line passes over.
    int left = TruncateToInt(static_cast<double>(end) - getDateSec());
    // With 30 and 45 seconds left the second one wins; of two with equal time the first one met
    // stays.
    if (left > longest.seconds) longest = {end, left};
  }
  return longest;
}

void ShowChallenge() {
  Challenge challenge = Longest();
  auto challenger = game_client_->receive_pvp_list_.Find(challenge.end);
  if (!challenger) return Toast(1672);  // "The challenge has expired"
  auto head = New<NormalPlayerHeadData>();
  head->BattleValue = Str(challenger->com_fight_ability_);
  head->FamilyName = challenger->family_name_;
  head->HeadIcon = PubMethod::GetPlayerIconMaterialById(challenger->headIcon_id_, false);
  head->Level = Str(challenger->lev_);
  head->PlayerName = challenger->name_;
  head->VipLevel = challenger->vip_;
  // The end and the id are kept by value, because the list may change while the dialog is open.
  auto answer = [end = challenge.end, id = challenger->id_](bool accepts) {
    // A challenge that has left the list meanwhile gets no answer, neither yes nor no. Otherwise,
    // accepting id 7 with end 5000 sends "responseApplyPvp 7 5000 1".
    if (!game_client_->receive_pvp_list_.Contains(end)) return;
    VornCore::HandleGMCmd(Str("responseApplyPvp ", id, " ", end, " ", accepts ? 1 : 0));
  };
  auto dialog = InvitePKDialog::GetInstance();
  dialog->Show(head, challenge.seconds, {dialog.Get(), answer});
}

// The button and its countdown both ask Longest anew, so when one challenge runs out they pass to
// the next, and the button goes once none has a full second left.
const InLobby challenge({.button = "Btn_PK",
                         .opens = &ShowChallenge,
                         .isShown = [] { return Longest().seconds > 0; },
                         .countdown =
                             [] {
                               int left = Longest().seconds;
                               return left > 0 ? Str(left, Lang(1675)) : Text("");  // "s"
                             },
                         .closes = [] { InvitePKDialog::GetInstance()->Destroy(); }});

}  // namespace

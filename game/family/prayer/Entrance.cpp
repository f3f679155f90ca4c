// The family's prayer is known in the lobby; a button leads to it.
#include "game/core/VornCore.h"
#include "game/family/hall/FamilyExpelHandleMgr.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/InLobby.h"
#include "game/native/model/Player.h"
#include "game/ui/Say.h"

using namespace GameClient;

namespace {

void Pray() {
  if (!IsInFamily()) return Toast(1671);  // "Join a family first"
  if (LobbySceneMgr::m_curIdx != LevelIdx::LOBBY) return;
  FamilyExpelHandleMgr::GetInstance()->EnterPrayer();
}

void OnArrival() {
  if (!IsInFamily() || game_client_->family_player_activeset_) return;
  FamilyExpelHandleMgr::GetInstance()->AskForPrayer();
}

// Whoever hosts it in the hall leads there, and the button stays away.
const InLobby button({.button = "Button_FamilyRobber",
                      .opens = &Pray,
                      .isShown = [] { return false; },
                      .arrives = &OnArrival});

}  // namespace

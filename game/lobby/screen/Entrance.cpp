// The lobby's own button: why nothing is won at present.
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"
#include "game/lobby/screen/ZeroRewardDialog.h"
#include "game/native/config/PlayerData.h"

using namespace GameClient;

namespace {

const InLobby notice({.button = "Button_ZeroReward",
                      .opens = [] { ZeroRewardDialog::GetInstance()->Show(false); },
                      .isShown = [] { return getKWEMZeroProfitFlag() == 1; },
                      .atLogin = [] { VornCore::HandleGMCmd("loginAlready"); }});

}  // namespace

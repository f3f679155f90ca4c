// Whether gift codes can be entered, and whether the player has said who he is.
#include "game/activities/gifts/RealNameAuthenticationDialog.h"
#include "game/core/GameEvent.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"
#include "game/lobby/screen/LobbySys.h"

namespace {

const InLobby gifts({.hears = {{"handleCdKeyStatus",
                                [](const FromServerData& told) { LobbySys::showCdKey = told.Get<int>(0); }},
                               {"handleResetRealNameFlag",
                                [](const FromServerData&) {
                                  RealNameAuthenticationDialog::getInstance()->SetBtnLabel();
                                }}},
                     .atLogin = [] { VornCore::HandleGMCmd("playerStrGiftStatus"); }});

}  // namespace

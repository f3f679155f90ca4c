// How one comes to the gifts for who verified his name and for members of the messenger, and whether gift
// codes can be entered.
#include "game/activities/gifts/CDKeyMgr.h"
#include "game/activities/gifts/LumoVipGiftSys.h"
#include "game/activities/gifts/RealNameAuthenticationDialog.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"

namespace {

const InLobby codes({.atLogin = [] {
  CDKeyMgr::GetInstance();  // hears the answer
  VornCore::HandleGMCmd("playerStrGiftStatus");
}});

// Until its reward was taken.
const InLobby realName({.button = "Button_RealName",
                        .opens = [] { RealNameAuthenticationDialog::GetInstance()->Show(); },
                        .isShown = &RealNameAuthenticationDialog::HasReward,
                        .waits = &RealNameAuthenticationDialog::HasReward,
                        .closes = [] { RealNameAuthenticationDialog::GetInstance()->Close(); }});

// Until each gift of his memberships was taken.
const InLobby memberships({.button = "Button_LumoVip",
                           .opens = [] { LumoVipGiftSys::GetInstance()->EnterSys(); },
                           .isShown = &LumoVipGiftSys::HasGift,
                           .waits = &LumoVipGiftSys::HasGift,
                           .atLogin = [] { LumoVipGiftSys::GetInstance(); },
                           .closes = [] { LumoVipGiftSys::GetInstance()->Close(); }});

}  // namespace

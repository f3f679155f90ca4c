// How one comes to the singers. Their button is gone once one of them has given something.
#include "game/activities/beauty/LobbyBeautyMgr.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"

namespace {

const InLobby button({.button = "Button_Beauty",
                      .opens =
                          [] {
                            auto singers = LobbyBeautyMgr::GetInstance();
                            // Whoever steps back to them may have had his gift.
                            if (singers->m_isActive) singers->ShowLobbyBeautyDialog();
                          },
                      .isShown = [] { return LobbyBeautyMgr::GetInstance()->m_isActive; },
                      .atLogin =
                          [] {
                            LobbyBeautyMgr::GetInstance();
                            VornCore::HandleGMCmd("shakeStateOnActive");
                          },
                      .closes = [] { LobbyBeautyMgr::GetInstance()->DestroyRes(); }});

}  // namespace

// How one comes to the singers. Their button is gone once it was touched.
#include "game/activities/beauty/LobbyBeautyMgr.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"

namespace {

const InLobby button({.button = "Button_Beauty",
                      .opens = [] { LobbyBeautyMgr::GetInstance()->ShowLobbyBeautyDialog(); },
                      .isShown = [] { return LobbyBeautyMgr::GetInstance()->m_isActive; },
                      .atLogin =
                          [] {
                            LobbyBeautyMgr::GetInstance();
                            VornCore::HandleGMCmd("shakeStateOnActive");
                          },
                      .closes = [] { LobbyBeautyMgr::GetInstance()->DestroyRes(); }});

}  // namespace

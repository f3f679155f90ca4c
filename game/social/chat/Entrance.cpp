// The chat knows who the player is now, and is open again for who steps back into the town.
#include "game/lobby/screen/InLobby.h"
#include "game/social/chat/ChatDialogMgr.h"

namespace {

const InLobby chat({.opens = [] { ChatDialogMgr::GetInstance()->OnShowPlus(); },
                    .arrives = [] { ChatDialogMgr::GetInstance()->RefreshMyId(); },
                    .closes = [] { ChatDialogMgr::GetInstance()->PutAway(); }});

}  // namespace

// The chat knows who the player is now.
#include "game/lobby/screen/InLobby.h"
#include "game/social/chat/ChatDialogMgr.h"

namespace {

const InLobby chat({.arrives = [] { ChatDialogMgr::GetInstance()->RefreshMyId(); }});

}  // namespace

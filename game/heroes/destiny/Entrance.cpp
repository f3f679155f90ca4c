// New ties between heroes show themselves wherever the player is.
#include "game/heroes/destiny/DestinyActiveShowMgr.h"
#include "game/lobby/screen/InLobby.h"

namespace {

const InLobby ties({.atLogin = [] { DestinyActiveShowMgr::GetInstance(); }});

}  // namespace

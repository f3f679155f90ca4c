// The travelling store is known from the login on.
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"

namespace {

const InLobby store({.atLogin = [] { VornCore::HandleGMCmd("reqestShopRefresh"); }});

}  // namespace

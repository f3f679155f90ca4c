// The souls of war are known from the login on: the button of the lord tells what waits there.
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"

namespace {

const InLobby souls({.atLogin = [] { VornCore::HandleGMCmd("getAllWarSoulState"); }});

}  // namespace

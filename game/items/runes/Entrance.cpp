// How one comes to the runes.
#include "abi/ActivityEnums.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_Rune, ESubSys::Rune);
const InLobby button({.button = "Button_Rune", .toldByMenu = true});

}  // namespace

// How one comes to the heroes.
#include "abi/ActivityEnums.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_CardSystem, ESubSys::CARDSBAG);
const InLobby button({.button = "Button_Card", .toldByMenu = true});

}  // namespace

// How one comes to the bag.
#include "abi/ActivityEnums.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_BagSystem, ESubSys::BAG);
const InLobby button({.button = "Button_Bag", .toldByMenu = true});

}  // namespace

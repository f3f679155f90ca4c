// How one comes to the journey through the land.
#include "abi/ActivityEnums.h"
#include "game/lobby/screen/InLobby.h"
#include "game/minigames/travel/TravelInChinaSys.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_TravelChina, ESubSys::TravelChina);
const InLobby journey({.atLogin = [] { TravelInChinaSys::GetInstance(); }});

}  // namespace

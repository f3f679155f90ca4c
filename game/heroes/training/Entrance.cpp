// How one comes to the training ground.
#include "abi/ActivityEnums.h"
#include "game/heroes/training/PracticedSys.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_Practiced, ESubSys::PracticedSys);
const InLobby places({.atLogin = &PracticedSys::RequestDataFromServer});

}  // namespace

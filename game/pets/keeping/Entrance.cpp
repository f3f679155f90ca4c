// How one comes to the pets.
#include "abi/ActivityEnums.h"
#include "game/lobby/screen/InLobby.h"
#include "game/pets/keeping/PetSysPara.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

// Both objects are set up at program start without being called; the lambda makes a new request
// whenever it runs.
const SystemEntry entry(ELimitSystemType_Pet, ESubSys::Pet, 0, [] { return New<PetSysPara>(); });
const InLobby button({.button = "Button_Pet", .toldByMenu = true});

}  // namespace

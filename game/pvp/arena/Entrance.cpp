// How one comes to the arena.
#include "abi/ActivityEnums.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_Challege, ESubSys::Arena);

}  // namespace

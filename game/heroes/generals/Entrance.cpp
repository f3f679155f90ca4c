// How one comes to the famous generals.
#include "abi/ActivityEnums.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_GeneralSystem, ESubSys::General);

}  // namespace

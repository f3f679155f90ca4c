// How one comes to the expedition.
#include "abi/ActivityEnums.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_Expedition, ESubSys::Expedition);

}  // namespace

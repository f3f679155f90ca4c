// How one comes to the legends of heroes.
#include "abi/ActivityEnums.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_GeneralStory, ESubSys::HeroFieldSys, ELimitSystemType_GeneralStory);

}  // namespace

// How one comes to the legends of heroes.
#include "abi/ActivityEnums.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_GeneralStory, ESubSys::HeroFieldSys, ELimitSystemType_GeneralStory);
const SystemEntry nightmares(ELimitSystemType_NightMareState, ESubSys::HeroFieldSys,
                             ELimitSystemType_NightMareState);

}  // namespace

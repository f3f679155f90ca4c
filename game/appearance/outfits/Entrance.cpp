// How one comes to the outfits of heroes.
#include "abi/ActivityEnums.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_GeneralFashion, ESubSys::FashionSys);

}  // namespace

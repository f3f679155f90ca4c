// How one comes to the slot machine of the family.
#include "abi/ActivityEnums.h"
#include "game/native/model/Player.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_Slot, ESubSys::Slots);
const OpenRule rule(ELimitSystemType_Slot, [] { return IsInFamily() ? Text("") : Lang(3601); });

}  // namespace

// How one comes to the slot machine: in the hall of a family that has grown so far.
#include "abi/ActivityEnums.h"
#include "game/family/buildings/FamilyLevelUpDataMap.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_Slot, ESubSys::Slots);
const OpenRule rule(ELimitSystemType_Slot,
                    [] { return FamilyLevelUpDataMap::RefusalOf(FamilyFuncType::Slots); });

}  // namespace

// How one comes to the valley and its three places.
#include "abi/ActivityEnums.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entries[] = {
    {ELimitSystemType_SkillActivity, ESubSys::MysteryValley, 0},
    {ELimitSystemType_SkillActivityNoPhysic, ESubSys::MysteryValley, ELimitSystemType_SkillActivityNoPhysic},
    {ELimitSystemType_SkillActivityNoMgic, ESubSys::MysteryValley, ELimitSystemType_SkillActivityNoMgic},
    {ELimitSystemType_SkillActivityNoMan, ESubSys::MysteryValley, ELimitSystemType_SkillActivityNoMan}};

}  // namespace

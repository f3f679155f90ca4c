// A hero can be shown with the page of his skills, or of what he wears.
#include "abi/ActivityEnums.h"
#include "game/heroes/details/CardInfoSysPara.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry skills(ELimitSystemType_SkillLevelUp, ESubSys::CARDINFO, 1,
                         [] { return New<CardInfoSysPara>(true, 0, ToInt(CardInfoSysType::Skill)); });
const SystemEntry equipment(ELimitSystemType_Equip, ESubSys::CARDINFO, 3,
                            [] { return New<CardInfoSysPara>(true, 0, ToInt(CardInfoSysType::Equip)); });

}  // namespace

// How one comes to the debates: in the hall of a family that has grown so far.
#include "abi/ActivityEnums.h"
#include "game/family/buildings/FamilyLevelUpDataMap.h"
#include "game/lobby/screen/InLobby.h"
#include "game/pvp/debates/SwearingPkSys.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_LectureField, ESubSys::SwearingPkSys);
const OpenRule rule(ELimitSystemType_LectureField,
                    [] { return FamilyLevelUpDataMap::RefusalOf(FamilyFuncType::WenDou); });
const InLobby debates({.atLogin = [] { SwearingPkSys::GetInstance(); }});

}  // namespace

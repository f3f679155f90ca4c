// How one comes to the debates.
#include "abi/ActivityEnums.h"
#include "game/lobby/screen/InLobby.h"
#include "game/pvp/debates/SwearingPkSys.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_LectureField, ESubSys::SwearingPkSys);
const InLobby debates({.atLogin = [] { SwearingPkSys::GetInstance(); }});

}  // namespace

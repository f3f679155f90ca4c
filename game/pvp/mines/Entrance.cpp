// How one comes to the mines.
#include "abi/ActivityEnums.h"
#include "game/pvp/mines/MineChangeSysPara.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_Mine, ESubSys::MineSys, 0,
                        [] { return New<MineChangeSysPara>(ESubSys::MineSys); });

}  // namespace

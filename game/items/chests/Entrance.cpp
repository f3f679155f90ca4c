// How one comes to the treasure chests.
#include "abi/ActivityEnums.h"
#include "game/core/VornCore.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_LotteryBox, ESubSys::LotteryBoxSys);
// Asking at login brings the key counts before the screen is first opened, since the red tip
// depends on them.
const InLobby button({.button = "Button_LotteryBox", .system = ELimitSystemType_LotteryBox, .atLogin = [] {
                        VornCore::HandleGMCmd("getTreasureSysInfo");
                      }});

}  // namespace

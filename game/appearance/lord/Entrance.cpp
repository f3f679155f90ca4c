// How one comes to the lord, whose system has a page for each of his things.
#include "abi/ActivityEnums.h"
#include "game/appearance/lord/PlayerPredefine.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entries[] = {{ELimitSystemType_PlayerSystem, ESubSys::PlayerSystem},
                               {ELimitSystemType_Fashion, ESubSys::PlayerSystem, 0},
                               {ELimitSystemType_Wing, ESubSys::PlayerSystem, 1},
                               {ELimitSystemType_StarImage, ESubSys::PlayerSystem, 2},
                               {ELimitSystemType_WarSoul, ESubSys::PlayerSystem, 3},
                               {ELimitSystemType_SpecialWeapon, ESubSys::PlayerSystem, 4}};
// "The lord system isn't open yet"
const OpenRule rule(ELimitSystemType_PlayerSystem,
                    [] { return PlayerPredefine::IsPlayerSysOpen() ? Text("") : Lang(3598); });
const InLobby button({.button = "Button_Player", .toldByMenu = true});

}  // namespace

// While the gods bless the family, a button leads into its hall; so does whoever asks to go there.
#include "abi/ActivityEnums.h"
#include "abi/FamilyResults.h"
#include "game/core/VornCore.h"
#include "game/family/blessing/FamilyGodBlessSys.h"
#include "game/family/hall/FamilySysChamber.h"
#include "game/lobby/scene/LobbySceneMgr.h"
#include "game/lobby/screen/InLobby.h"
#include "game/native/model/Player.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/SystemTraits.h"

// Not the whole namespace: its ActivityType is another than the blessing's.
using GameClient::ELimitSystemType_FamilyBless, GameClient::ELimitSystemType_FamilyBlessAdd,
    GameClient::GetFamilyActiveOpen, GameClient::IsInFamily;

namespace {

const SystemEntry entries[] = {{ELimitSystemType_FamilyBless, ESubSys::NONESYS},
                               {ELimitSystemType_FamilyBlessAdd, ESubSys::NONESYS}};

bool IsHeld() {
  return GetFamilyActiveOpen(FamilyEvent::Blessing);
}

Text EnterOrRefuse() {
  if (!IsHeld()) return Lang(3603);  // "The blessing hasn't begun"
  FamilySysChamber::GetInstance()->ExitToLobby(LevelIdx::FAMILY);
  return "";
}
const OpenRule rules[] = {{ELimitSystemType_FamilyBless, &EnterOrRefuse, OpenRule::OfTheRule},
                          {ELimitSystemType_FamilyBlessAdd, &EnterOrRefuse, OpenRule::OfTheRule}};

const InLobby button(
    {.button = "Button_FamilyGodBless",
     .opens = [] { FamilySysChamber::GetInstance()->ExitToLobby(LevelIdx::FAMILY); },
     .isShown = [] { return IsInFamily() && IsHeld() && LobbySceneMgr::m_curIdx == LevelIdx::LOBBY; },
     .atLogin =
         [] {
           FamilyGodBlessSys::GetInstance();  // which hears of chests that can be opened
           VornCore::HandleGMCmd("familyBlessPlayerInfo");
         }});

}  // namespace

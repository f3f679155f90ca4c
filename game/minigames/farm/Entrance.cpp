// How one comes to the farm.
#include "abi/ActivityEnums.h"
#include "game/activities/bonuses/CommonActivityMgr.h"
#include "game/guide/GuideSys.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/Say.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const SystemEntry entry(ELimitSystemType_Farm, ESubSys::Farm);
// Going to the farm comes first, then the guide moves on. The bubble depends on the farm's
// activity being open, not on anything that waits on the plots.
const InLobby button(
    {.button = "Button_Farm",
     .opens =
         [] {
           GoTo(New<ChangeSysPara>(ESubSys::Farm));
           GuideSys::ExcuteNextGuide();
         },
     .hasBubble = [] { return CommonActivityMgr::GetInstance()->CheckActivityOpen(ActivityType_Farm); }});

}  // namespace

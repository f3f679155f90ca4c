// How one comes to the scratch tickets.
#include "abi/ActivityEnums.h"
#include "game/activities/common/RunningActivity.h"
#include "game/lobby/screen/InLobby.h"
#include "game/minigames/scratch/ScratchSys.h"

namespace {

// Hooks the scratch tickets into the lobby through a button's callbacks. All but the countdown
// fetch the ScratchSys singleton when they run. The updates callback is what drives the window,
// and it does nothing while none is open.
const InLobby button({.button = "Button_Scratch",
                      .opens = [] { ScratchSys::GetInstance()->Enter(); },
                      .isShown = [] { return ScratchSys::GetInstance()->CheckSysStateOpen(); },
                      .waits = [] { return ScratchSys::GetInstance()->CheckRedPoint(); },
                      .countdown = [] { return TimeLeft(GameClient::ActivityType_WelfareLottery); },
                      .updates = [] { ScratchSys::GetInstance()->UpdateSys(); },
                      .closes = [] { ScratchSys::GetInstance()->ExitSys(); }});

}  // namespace

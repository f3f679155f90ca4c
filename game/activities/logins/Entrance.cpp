// How one comes to the gifts for being there.
#include "abi/ActivityEnums.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/logins/OnLineTimeSysManager.h"
#include "game/activities/logins/TimeLimitLoginSys.h"
#include "game/core/GameEvent.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

const InLobby presence({.button = "Button_OnlineReward",
                        .opens = [] { OnLineTimeSysManager::getInstance()->show(); },
                        .isShown = [] { return OnLineTimeSysManager::getInstance()->m_sysStatus; },
                        .waits = [] { return OnLineTimeSysManager::getInstance()->Countdown().IsEmpty(); },
                        .countdown = [] { return OnLineTimeSysManager::getInstance()->Countdown(); },
                        .atLogin = [] { OnLineTimeSysManager::getInstance()->Init(); },
                        .closes = [] { OnLineTimeSysManager::getInstance()->closeClick(); }});

void ShowChests() {
  auto chests = TimeLimitLoginSys::getInstance();
  if (!chests->activityState) return;
  chests->Show();
  chests->ShowPanel();
}
const InLobby chests({.button = "Button_TimeLimitLogin",
                      .opens = &ShowChests,
                      .isShown = [] { return TimeLimitLoginSys::getInstance()->activityState; },
                      .waits = [] { return PubMethod::CheckRetTips(ELimitSystemType_TimeLimitLogin); },
                      .countdown = [] { return TimeLeft(ActivityType_TimeLimitedLogin); },
                      .atLogin = [] { TimeLimitLoginSys::getInstance()->Show(); },
                      .updates = [] { TimeLimitLoginSys::getInstance()->Update(); },
                      .closes = [] { TimeLimitLoginSys::getInstance()->DestroyPanel(); }});

}  // namespace

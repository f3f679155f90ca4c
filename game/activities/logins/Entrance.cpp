// How one comes to the gifts for being there.
#include "abi/ActivityEnums.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/logins/OnLineTimeSysManager.h"
#include "game/activities/logins/TimeLimitLoginSys.h"
#include "game/lobby/screen/InLobby.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

// An empty countdown means that a gift waits or that none is left. isShown tells the two apart,
// since m_sysStatus goes off once all are taken. Init at login asks for the state, and the button
// stays away until the answer turns m_sysStatus on.
const InLobby presence({.button = "Button_OnlineReward",
                        .opens = [] { OnLineTimeSysManager::GetInstance()->show(); },
                        .isShown = [] { return OnLineTimeSysManager::GetInstance()->m_sysStatus; },
                        .waits = [] { return OnLineTimeSysManager::GetInstance()->Countdown().IsEmpty(); },
                        .countdown = [] { return OnLineTimeSysManager::GetInstance()->Countdown(); },
                        .atLogin = [] { OnLineTimeSysManager::GetInstance()->Init(); },
                        .closes = [] { OnLineTimeSysManager::GetInstance()->closeClick(); }});

// Does nothing while the activity is off. Show() comes before ShowPanel(); at login the former
// runs alone, without the panel.
void ShowChests() {
  auto chests = TimeLimitLoginSys::GetInstance();
  if (!chests->activityState) return;
  chests->Show();
  chests->ShowPanel();
}
// Unlike the button above, it takes its dot from the tips and its countdown from the running
// activity, so the two don't depend on each other.
const InLobby chests({.button = "Button_TimeLimitLogin",
                      .opens = &ShowChests,
                      .isShown = [] { return TimeLimitLoginSys::GetInstance()->activityState; },
                      .waits = [] { return PubMethod::CheckRetTips(ELimitSystemType_TimeLimitLogin); },
                      .countdown = [] { return TimeLeft(ActivityType_TimeLimitedLogin); },
                      .atLogin = [] { TimeLimitLoginSys::GetInstance()->Show(); },
                      .updates = [] { TimeLimitLoginSys::GetInstance()->Update(); },
                      .closes = [] { TimeLimitLoginSys::GetInstance()->DestroyPanel(); }});

}  // namespace

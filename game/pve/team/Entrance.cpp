// The team is known in the lobby. After a lost connection it may be another one.
#include "engine/scene/Clock.h"
#include "game/core/GameEvent.h"
#include "game/lobby/screen/InLobby.h"
#include "game/pve/team/TeamSysMgr.h"

namespace {

bool isKnown = false;

const InLobby team({.hears = {{"HandleNetworkDrop", [](const FromServerData&) { isKnown = false; }}},
                    .atLogin = [] { isKnown = false; },
                    .arrives =
                        [] {
                          if (!std::exchange(isKnown, true)) TeamSysMgr::GetInstance()->SendTeamInfoMsg();
                        },
                    .updates = [] { TeamSysMgr::GetInstance()->UpdateSys(Clock::GameTime()); },
                    .closes = [] { TeamSysMgr::GetInstance()->Destroy(); }});

}  // namespace

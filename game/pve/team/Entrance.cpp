// The team is known in the lobby. After a lost connection it may be another one.
#include "engine/scene/Clock.h"
#include "game/lobby/screen/InLobby.h"
#include "game/pve/team/TeamSysMgr.h"

namespace {

const InLobby team({.opens = [] { TeamSysMgr::GetInstance()->Show(); },
                    .arrives = [] { TeamSysMgr::GetInstance()->Arrive(); },
                    .updates = [] { TeamSysMgr::GetInstance()->UpdateSys(Clock::GameTime()); },
                    .closes = [] { TeamSysMgr::GetInstance()->Destroy(); }});

}  // namespace

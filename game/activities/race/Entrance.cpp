// How one comes to the race for power.
#include "abi/ActivityEnums.h"
#include "engine/scene/Clock.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/race/FightRankDialogMgr.h"
#include "game/lobby/screen/InLobby.h"

namespace {

// The button keeps no state of its own: each hook asks the manager when it is called. It shows
// until the race is over, waits while a reached goal has its reward untaken, and closing it takes
// the race's windows down too.
const InLobby button({.button = "Button_FightRank",
                      .opens = [] { FightRankDialogMgr::GetInstance()->Show(); },
                      .isShown = [] { return !FightRankDialogMgr::GetInstance()->isOver; },
                      .waits = [] { return FightRankDialogMgr::GetInstance()->CheckShowRedTips(); },
                      .countdown = [] { return TimeLeft(GameClient::ActivityType_FightRank); },
                      .updates = [] { FightRankDialogMgr::GetInstance()->UpdateSys(Clock::GameTime()); },
                      .closes = [] { FightRankDialogMgr::GetInstance()->OnClose(); }});

}  // namespace

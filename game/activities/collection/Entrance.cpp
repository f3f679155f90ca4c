// How one comes to the contest of collectors.
#include "abi/ActivityEnums.h"
#include "engine/scene/Clock.h"
#include "game/activities/collection/CollectionItemActivitySys.h"
#include "game/activities/common/RunningActivity.h"
#include "game/lobby/screen/InLobby.h"

using namespace GameClient;

namespace {

// Ties the activity's button to its system. The functions capture nothing and ask for the instance
// when they are called, so constructing this static object doesn't touch the system yet.
// Designated initializers have to keep the order in which InLobby declares its fields. The
// countdown is empty until the last six hours, as TimeLeft has it.
const InLobby button({.button = "Button_DropItemRanking",
                      .opens = [] { CollectionItemActivitySys::GetInstance()->Show(); },
                      .isShown = [] { return CollectionItemActivitySys::GetInstance()->isShow; },
                      .waits = [] { return CollectionItemActivitySys::GetInstance()->CanExchange(); },
                      .isNew = [] { return IsNew(ActivityType_DropRank); },
                      .countdown = [] { return TimeLeft(ActivityType_DropRank); },
                      .atLogin = [] { CollectionItemActivitySys::GetInstance(); },
                      .updates =
                          [] { CollectionItemActivitySys::GetInstance()->UpdateSys(Clock::GameTime()); },
                      .closes = [] { CollectionItemActivitySys::GetInstance()->DestroySelf(); }});

}  // namespace

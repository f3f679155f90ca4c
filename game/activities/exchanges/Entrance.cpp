// How one comes to the exchange of what was found.
#include "abi/ActivityEnums.h"
#include "game/activities/collection/CollectionItemActivitySys.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/exchanges/ChaosFightSys.h"
#include "game/lobby/screen/InLobby.h"

namespace {

// Puts the exchange's button into the lobby and ties its opening, visibility, countdown, login,
// updates and closing to the single ChaosFightSys. The button counts as waiting only while a
// reward is ready and CollectionItemActivitySys does not say PaysMost; without a reward the second
// system is not even asked.
bool Calls() {
  return ChaosFightSys::GetInstance()->HaveReward() && !CollectionItemActivitySys::GetInstance()->PaysMost();
}

const InLobby button({.button = "Button_ChaosFight",
                      .opens = [] { ChaosFightSys::GetInstance()->Show(); },
                      .isShown = [] { return ChaosFightSys::GetInstance()->CheckOpen(); },
                      .waits = &Calls,
                      .countdown = [] { return TimeLeft(GameClient::ActivityType_DropItemsExchange); },
                      .atLogin = [] { ChaosFightSys::GetInstance()->Init(); },
                      .updates = [] { ChaosFightSys::GetInstance()->update(); },
                      .closes = [] { ChaosFightSys::GetInstance()->OnDestroy(); }});

}  // namespace

// How one comes to the exchange of what was found.
#include "abi/ActivityEnums.h"
#include "game/activities/common/RunningActivity.h"
#include "game/activities/exchanges/ChaosFightSys.h"
#include "game/core/GameEvent.h"
#include "game/lobby/screen/InLobby.h"

namespace {

const InLobby button({.button = "Button_ChaosFight",
                      .opens = [] { ChaosFightSys::getInstance()->Show(); },
                      .isShown = [] { return ChaosFightSys::getInstance()->CheckOpen(); },
                      .waits = [] { return ChaosFightSys::getInstance()->HaveReward(); },
                      .countdown = [] { return TimeLeft(GameClient::ActivityType_DropItemsExchange); },
                      .atLogin = [] { ChaosFightSys::getInstance()->Init(); },
                      .updates = [] { ChaosFightSys::getInstance()->update(); },
                      .closes = [] { ChaosFightSys::getInstance()->OnDestroy(); }});

}  // namespace

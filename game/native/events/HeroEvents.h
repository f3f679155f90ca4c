// Events of the native library about heroes, the line-up and war souls.
#pragma once

#include "game/native/events/EventList.h"

namespace GameClient {
struct ExpExchangeConfigItem;
struct PlayerReward;
struct SGameCard;
}  // namespace GameClient

namespace ServerEvents {
#include "game/native/events/HeroEvents.inc"
}

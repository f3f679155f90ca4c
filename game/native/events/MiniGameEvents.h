// Events of the native library about farm, fishing and mini games.
#pragma once

#include "game/native/events/EventList.h"

namespace GameClient {
struct CTravelChinaData;
struct HomeLandWishTreeInfo;
struct HomeLandWishTreeLog;
struct PlayerReward;
struct SFarmPetData;
}  // namespace GameClient

namespace ServerEvents {
#include "game/native/events/MiniGameEvents.inc"
}

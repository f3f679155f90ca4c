// Events of the native library about fashion, wings and pets.
#pragma once

#include "game/native/events/EventList.h"

namespace GameClient {
struct GeneralFashionState;
struct PlayerReward;
struct SGamePet;
}  // namespace GameClient

namespace ServerEvents {
#include "game/native/events/AppearanceEvents.inc"
}

// Events of the native library about items, equipment, runes, mail and shops.
#pragma once

#include "game/native/events/EventList.h"

namespace GameClient {
struct PlayerReward;
struct SActivityDropItemsInfo;
struct SDialogData;
struct SRolePlatform;
struct STreasureChest;
}  // namespace GameClient

namespace ServerEvents {
#include "game/native/events/ItemEvents.inc"
}

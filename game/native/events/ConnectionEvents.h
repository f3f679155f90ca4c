// Events of the native library about the connection and the login.
#pragma once

#include "game/native/events/EventList.h"

namespace GameClient {
struct FieldReward;
}  // namespace GameClient

namespace ServerEvents {
#include "game/native/events/ConnectionEvents.inc"
}

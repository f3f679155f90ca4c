// Events of the native library about friends, chat and other players.
#pragma once

#include "game/native/events/EventList.h"

struct ChatMessage;
namespace GameClient {
struct Locate_PlayerInfo_Pack;
struct Locate_PlayerSync;
struct PlayerReward;
struct SFightRankData;
}  // namespace GameClient

namespace ServerEvents {
#include "game/native/events/SocialEvents.inc"
}

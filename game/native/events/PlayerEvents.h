// Events of the native library about the player: currencies, growth, quests, account.
#pragma once

#include "game/native/events/EventList.h"

namespace GameClient {
struct FieldReward;
struct KWEMForbiddenSystem;
struct MopUpReward;
struct PlayerQuest;
struct PlayerReward;
struct SBillBoardData;
struct SCardDisplayInfo;
struct SChatPlayer;
struct SQuestData;
}  // namespace GameClient

namespace ServerEvents {
#include "game/native/events/PlayerEvents.inc"
}

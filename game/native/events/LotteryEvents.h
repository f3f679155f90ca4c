// Events of the native library about draws and lots.
#pragma once

#include "game/native/events/EventList.h"

namespace GameClient {
struct FontuneCatInfo;
struct GroupPurchaseRecord;
struct PlayerGodCardActTopItem;
struct PlayerReward;
struct SLotteryResultItem;
struct STimeLimitGodCardInfo;
struct SWelfareLotteryActivityAward;
struct SnatchAwardInfo;
}  // namespace GameClient

namespace ServerEvents {
#include "game/native/events/LotteryEvents.inc"
}

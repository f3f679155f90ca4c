// Events of the native library about VIP levels, charges and paid offers.
#pragma once

#include "game/native/events/EventList.h"

namespace GameClient {
struct ConsumeGiftUnitStat;
struct FortuneGiftUnitStat;
struct PlayerReward;
struct SActivityReward;
struct SConsumeRewardData;
struct SPlayerChargeTotalItems;
struct SRedPacketRebateDayData;
struct STimeLimitDiscountData;
struct STimeLimitDiscountStatus;
struct VarietyStoreData;
}  // namespace GameClient

namespace ServerEvents {
#include "game/native/events/RechargeEvents.inc"
}

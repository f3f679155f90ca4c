// Events of the native library about activities, welfare and paid offers.
#pragma once

#include "game/native/events/EventList.h"

struct ActivityInfo;
struct MondayWelfareData;
struct OnlineRewardData;
struct OnlineRewardStatusItem;
namespace GameClient {
struct AddTimesData;
struct CarnivalGlobalInfo;
struct ConsumeGiftUnitStat;
struct CostCoinTimesData;
struct FontuneCatInfo;
struct FortuneGiftUnitStat;
struct GroupPurchaseRecord;
struct HoildayActInfo;
struct HoildayDeTialInfo;
struct PlayerGodCardActTopItem;
struct PlayerReward;
struct SActivityReward;
struct SBackflowAwardInfo;
struct SConsumeRewardData;
struct SDropRankItem;
struct SEventData;
struct SFightSprintData;
struct SItemExchange;
struct SLotteryResultItem;
struct SPlayerChargeTotalItems;
struct SRedPacketRebateDayData;
struct STimeLimitDiscountData;
struct STimeLimitDiscountStatus;
struct STimeLimitGodCardInfo;
struct SWelfareLotteryActivityAward;
struct ShareAGiftData;
struct SnatchAwardInfo;
struct VarietyStoreData;
struct tuhaoCatInfoAttr;
}  // namespace GameClient

namespace ServerEvents {
#include "game/native/events/ActivityEvents.inc"
}

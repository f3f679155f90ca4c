// Events of the native library about activities and welfare.
#pragma once

#include "game/native/events/EventList.h"

struct ActivityInfo;
struct MondayWelfareData;
struct OnlineRewardData;
struct OnlineRewardStatusItem;
namespace GameClient {
struct AddTimesData;
struct CarnivalGlobalInfo;
struct CostCoinTimesData;
struct HoildayActInfo;
struct HoildayDeTialInfo;
struct PlayerReward;
struct SActivityReward;
struct SBackflowAwardInfo;
struct SDropRankItem;
struct SEventData;
struct SFightSprintData;
struct SItemExchange;
struct ShareAGiftData;
struct tuhaoCatInfoAttr;
}  // namespace GameClient

namespace ServerEvents {
#include "game/native/events/ActivityEvents.inc"
}

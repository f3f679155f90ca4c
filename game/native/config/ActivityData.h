// Rows and figures about activities, gifts and carnivals. RowWords.h tells how the list reads.
#pragma once

#include "game/native/config/RowWords.h"

#define ENTRIES "abi/entries/activity.inc"
#include "game/native/config/Declare.h"

namespace GameClient {

#include "game/native/config/ActivityData.inc"

Ref<SActivityIndexItem> getActivityIndexDataByActivityID(int activity_id);
List<int> getActivityIndexList();  // the numbers of all activities
List<int> getActivityItemIDList();
// The rewards of a day of an activity, and whether they were taken: 1 when there is such a day, else -1.
int getActivityReward(int day, int act_type, List<Ref<PlayerReward>>& rewards, int& gift_flag);
List<Ref<PlayerReward>> getFightRankReward(int type, int value);
Map<int, Ref<SEnhancePromotion>> getEnhancePromotionDatas();  // always the same map, filled anew
// By main and second type.
Map<int, Map<int, List<Ref<SCarnivalItemsData>>>> getCarnivalItemDatas();
Ref<SCarnivalConfigData> getCarnivalConfigData();
Map<int, Map<int, List<Ref<SHolidayCarnivalItemsData>>>> getHolidayCarnivalItemDatas();
Ref<LumoAwardGroup> getLumoVipAwardCell(int type);

}  // namespace GameClient

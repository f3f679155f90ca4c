// Rows and figures about drawing heroes, god cards and luck. RowWords.h tells how the list reads.
#pragma once

#include "game/native/config/RowWords.h"

#define ENTRIES "abi/entries/lottery.inc"
#include "game/native/config/Declare.h"

namespace GameClient {

#include "game/native/config/LotteryData.inc"

List<int> getAllOneScoreOfGodActivity(int activity_id);
List<Ref<SGodCardOneScoreRewardItem>> getAllGodCardOneScoreRewards(int activity_id, int score);
List<Ref<SActivityGodCardTopListReward>> getAllGodCardTopListActivityData(int activity_id);
Ref<GodCardOneScoreRewardDetialInfo> getGodCardOneScoreRewardDetialInfo(
    const Ref<SGodCardOneScoreRewardItem>& info);
List<Ref<SPrayLotsRankAward>> getPrayLotsRankCell(int type);

}  // namespace GameClient

// Rows and figures about the arena, live PVP, the gate of Hulao and mines. RowWords.h tells how the list
// reads.
#pragma once

#include "game/native/config/RowWords.h"

#define ENTRIES "abi/entries/competition.inc"
#include "game/native/config/Declare.h"

namespace GameClient {

#include "game/native/config/CompetitionData.inc"

Ref<SChallegeMaxSortReward> getChallegeMaxSortRewardGuidByIndex(int index);
List<Ref<SChallegeMaxSortReward>> getChallegeMaxSortRewardAll();
List<Ref<SChallegeEverydayReward>> getChallegeEverydayRewardAll();
List<Ref<PlayerReward>> showHuLaoExReward(std::uint8_t type);
List<Ref<SPvpRecord>> getPvpFightRecord();
List<Ref<SPvpRollRecord>> getNowMatchPvpRollRecord();
Ref<Locate_PlayerInfo_Pack> getPvpTargetData();

}  // namespace GameClient

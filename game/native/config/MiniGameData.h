// Rows and figures about the farm, fishing, the slot machine and other small games.
#pragma once

#define ENTRIES "abi/entries/minigame.inc"
#include "game/native/config/Declare.h"

namespace GameClient {

List<Ref<FarmDataInfo>> getFarmInfo(int player_db_id);
Ref<SFarmPetData> getFarmPetData(int player_db_id, int index);
List<Ref<StealMuckData>> getStealLog();
List<Ref<StealMuckData>> getMuckLog();
List<Ref<SBuffData>> getFarmBuff();

List<Ref<PlayerReward>> getSlotReward(int num);
Ref<CTravelChinaDataInfo> getTravelChinaDataInfo();
List<Ref<CTravelChinaItems>> getTravelChinaItems(int round);
Ref<SceneGameItem> getSceneGameCell(int type);
List<Ref<PlayerReward>> getSceneGameRewardCell(int type, int level, int result);

}  // namespace GameClient

// Rows and figures about the expedition, the southern campaign and famous generals. RowWords.h tells how the
// list reads.
#pragma once

#include "game/native/config/RowWords.h"

#define ENTRIES "abi/entries/pve.inc"
#include "game/native/config/Declare.h"

namespace GameClient {

#include "game/native/config/PveData.inc"

Ref<CLoyalField> getLoyalData(int nID);
Ref<GeneralData> getLoyalTeamData(int nID);
List<Ref<SGeneralStory>> getGeneralStoryList(int scene_type);
List<Ref<SGeneralStoryData>> getGStoryFieldList(int index, const List<Ref<SGeneralStory>>& list);

List<Ref<PlayerReward>> getSouthAttackReward(int field_id);

// --- The expedition. The records are filled in; false when there is none.
bool getExpeditionSelectInfo(int nIndex, SExpeditionInfo& info);
bool getExpeditionSkillTable(int nIndex, SExpeditionSkill& info);
bool getExpeditionDropTable(int nIndex, SExpeditionDrop& info);
bool getExpeditionBoxTable(int nIndex, int nLv, SExpeditionBox& info);
bool getExpeditionInfo(int node_id, SExpeditionInfo& info, List<Ref<SCardDisplayInfo>>& cards);
List<Ref<PlayerReward>> getExpeditionReward(int node_id, bool& gift_flag);
// The rewards for so many stars: 1 when there is such a row, else below 1.
int showExpeditionStarRewardByGuid(int guid, int& cost_star, List<Ref<PlayerReward>>& rewards);

}  // namespace GameClient

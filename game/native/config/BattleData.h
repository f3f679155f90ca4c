// Rows and figures about scenes, stages, units in battle and quests. RowWords.h tells how the list reads.
#pragma once

#include "game/native/config/RowWords.h"

#define ENTRIES "abi/entries/battle.inc"
#include "game/native/config/Declare.h"

namespace GameClient {

#include "game/native/config/BattleData.inc"

// --- Scenes. Their stages are the nodes 1 to 19.
Map<int, Ref<SSceneData>> getAllNormalSceneDatas();
Map<int, Ref<SSceneData>> getAllHardSceneDatas();
Map<int, Ref<SSceneData>> getAllActivitySceneDatas(int scene_type);
void getSceneTotalStar(int scene_sid, std::uint8_t& cur_star, std::uint8_t& max_star);
Map<int, Ref<SFightFieldData>> getFieldDatasOfScene(int scene_sid);
List<Ref<SFightFieldArmysData>> getSFightFieldArmysDatas(int scene_id, int node_id);
// Plays of today, and how many a day has; false when the scene has no stage.
bool getSceneDailyCount(int scene_sid, std::uint8_t& daily_count, int& daily_count_max);
bool getMeetCsv(int guid, int& evt, Text& desc, Text& img);

// --- Rewards.
List<Ref<PlayerReward>> getFightFieldDropItems(int field_sid);
List<Ref<PlayerReward>> getAllDropItemCell(int drop_id);
List<Ref<PlayerReward>> getGeneralReward(int field_id);
List<Ref<PlayerReward>> getDisplayRewards(int field_id);
List<Ref<PlayerReward>> getRoundDropRewardByType(std::uint8_t type, std::uint8_t& ex_para);

// --- Units in battle.
List<Ref<SSkillTarget>> getSkillTargets(int unit_id, int skill_id);
List<Ref<BuffStateData>> getUnitBuffStateData(int unit_id);
void skillAttack(int unit_id, int skill_id, int target_id, int target_part, std::uint8_t slot_id);
void getPvpFieldCardsReplay(int field_sid, const List<Ref<SCardDisplayInfo>>& src_cards,
                            const List<Ref<SCardDisplayInfo>>& tar_cards);
Ref<Locate_PlayerInfo_Pack> getPveTargetData();

// --- Properties, by name and index.
int getPropIndex(Text prop_name);  // -1 for an unknown one
Text getPropName(int index);
double getUnitProp(const std::array<double, 100>& props, Text prop_name);

}  // namespace GameClient

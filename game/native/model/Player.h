// What screens ask about the player and today's activities. They need the player's record, which is there
// from the login on, where they read it.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/DateTime.h"
#include "engine/base/Ref.h"

namespace GameClient {

struct SBackflowData;
struct SChargeSignData;
struct SFightFieldData;

// --- Stamina.
double SecondsPerPoint();
double getNextPointCDTime();    // seconds to the next point, by the part of it that has grown
DateTime getNextPointTime();    // when it comes
DateTime getAllPointTime();     // when the level's maximum is reached
int getOnePointTimeInterval();  // minutes for a point

// --- Named numbers of the native library.
int setStateVariable(Text key_str, int val);  // -1 removes; 1 when it was there before
bool getStateVariable(Text key_str, int& val);

// --- The activity that gives stages more attempts a day.
bool GetAddTimesActivityState();
bool GetAddTimesActivityState(int field_type);
int getRestCounts(int fieldtype);
int GetAddTimesDailyMax(const Ref<SFightFieldData>& field_data);

// --- How far the campaign has come: false when all of it is done.
bool getCurNormalScene(int& trunk_scene_id, int& trunk_node_id);
bool getCurHardScene(int& hard_scene_id, int& hard_node_id);
int getFieldSidBySceneNode(int scene_id, int node_id);  // 0 for an unknown one

// --- Counters of quests.
int getAchievement(std::uint8_t achievement_id);
int getBranch(std::uint8_t achievement_id);

// --- Others.
Ref<ChallegeMaxReward> getChallegeMaxReward();  // for a new best rank in the arena, until it is cleared
void clearChallegeMaxReward();
void getMineRobPlayerResult(int& is_win, int& money, int& is_coin, int& num, std::int64_t& user_id);  // once
int getTimeLimitDiscountDataByType(int type);  // -1 when there is none
std::int64_t getPlayerDBId();
Text getRandName(int sex_type);
Ref<SBackflowData> getBackflowDataByGuid(std::uint8_t guid);
Ref<SBackflowData> getBackflowDataByType(std::uint8_t main_type, std::uint8_t second_type,
                                         std::uint8_t third_type);
bool IsInFamily();
int GetFamilyRank();
bool GetFamilyActiveOpen(int activityType);
Ref<SChargeSignData> getSChargeSignData(int month, int days);

}  // namespace GameClient

/*
 * Answers the screens' questions mostly from the shared game_client_, joined with configuration
 * rows, and for a few asks the native library directly. Stamina times rest on SecondsPerPoint and
 * the running player_point_cd_, campaign progress goes through Progress, and extra attempts
 * through AddedTimes. Most calls only read; setStateVariable, clearChallegeMaxReward and
 * getMineRobPlayerResult change what game_client_ holds.
 */
#include "game/native/model/Player.h"

#include "abi/ActivityRecords.h"
#include "abi/BattleRecords.h"
#include "abi/CompetitionRecords.h"
#include "abi/FamilyRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/RechargeRecords.h"
#include "engine/base/Math.h"
#include "game/native/Client.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/import/Client.h"
#include "game/native/import/Family.h"
#include "game/native/import/Recharge.h"

namespace GameClient {

namespace {

// Its scene is below zero once the last stage of the campaign is done.
bool Progress(int scene, int node, int& scene_id, int& node_id) {
  node_id = node;
  // A stored -12 comes out as scene 12 with the answer false, so the caller still learns the last
  // stage.
  scene_id = std::abs(scene);
  return scene >= 0;
}

// The activity's entry for that kind of stage; an empty one when there is none or the activity is closed.
fieldInfo AddedTimes(int field_type) {
  auto activity = game_client_->m_addTimesData;
  bool isOpen = activity && activity->open_flag && activity->field_types;
  return isOpen ? activity->field_types.Find(field_type) : fieldInfo();
}

}  // namespace

// --- Stamina. What has grown of the next point already shortens its time.

double SecondsPerPoint() {
  return getGlobalVar("GV_PlayerPointGrowUpHz");
}

// With 7.25 points and 360 seconds a point, a quarter has grown, which leaves 0.75 x 360 = 270
// seconds; a whole number leaves the full 360. The min matters only below zero, where the fraction
// is negative and would give more than one point's time.
double getNextPointCDTime() {
  float points = game_client_->player_->play_point_;
  return SecondsPerPoint() * std::min(1.f, 1 - (points - std::trunc(points)));
}

DateTime getNextPointTime() {
  return getLocalDateTime().AddSeconds(player_point_cd_);
}

// The point now growing takes player_point_cd_, the rest their full time: with 97.25 of 100
// points, 100 - 97 - 1 = 2 whole points follow it. At or above the maximum the answer is now. The
// player's level must have its row in the table.
DateTime getAllPointTime() {
  auto player = game_client_->player_;
  int most = getPlayerExpData(player->player_level_)->play_point_max_;
  if (player->play_point_ >= most) return getLocalDateTime();
  double wholePoints = most - std::trunc(player->play_point_) - 1;
  return getLocalDateTime().AddSeconds(SecondsPerPoint() * wholePoints + player_point_cd_);
}

// Rounds down twice: 359.9 seconds become 359, then 5 minutes. Less than a minute gives 0.
int getOnePointTimeInterval() {
  return TruncateToInt(SecondsPerPoint()) / 60;
}

// --- Named numbers of the native library.

int setStateVariable(Text key_str, int val) {
  // A Map is a handle, so changing this one changes the client's own. As -1 means removal, it
  // can't be stored as a value; removing answers -1 even for an unknown name.
  auto variables = game_client_->state_variables_;
  bool known = variables.Contains(key_str);
  if (val == -1) {
    variables.Remove(key_str);
    return -1;
  }
  variables.Set(key_str, val);
  return known ? 1 : 0;
}

// An unknown name sets val to 0, so only the answer tells it from a stored 0.
bool getStateVariable(Text key_str, int& val) {
  val = game_client_->state_variables_.Find(key_str);
  return game_client_->state_variables_.Contains(key_str);
}

// --- More attempts a day.

bool GetAddTimesActivityState() {
  return game_client_->m_addTimesData->open_flag;
}
bool GetAddTimesActivityState(int field_type) {
  return AddedTimes(field_type).open_flag_ == 1;
}
int getRestCounts(int fieldtype) {
  return AddedTimes(fieldtype).mulitiple_flag_;
}

// As unsigned, a negative maximum turns huge, so one test catches both those below 0 and those
// above 1000.
int GetAddTimesDailyMax(const Ref<SFightFieldData>& field_data) {
  constexpr unsigned unlimited = 1000;
  int most = field_data->daily_count_max_;
  if (static_cast<unsigned>(most) > unlimited) return 1;
  fieldInfo added = AddedTimes(field_data->field_type_);
  if (added.open_flag_ != 1) return most;
  // The activity's flag chooses between multiplying and adding: a maximum of 3 with multiple_ 2
  // gives 6, with add_times_ 2 it gives 5. A factor outside 1 to 49, or an addition outside 1 to
  // 99, leaves the 3 as it is.
  int factor = field_data->multiple_, more = field_data->add_times_;
  if (added.mulitiple_flag_ == 1) return factor >= 1 && factor <= 49 ? factor * most : most;
  return more >= 1 && more <= 99 ? more + most : most;
}

// --- The campaign.

bool getCurNormalScene(int& trunk_scene_id, int& trunk_node_id) {
  auto player = game_client_->player_;
  return Progress(player->trank_scene_id_, player->trunk_node_id_, trunk_scene_id, trunk_node_id);
}

bool getCurHardScene(int& hard_scene_id, int& hard_node_id) {
  auto player = game_client_->player_;
  return Progress(player->hard_scene_id_, player->hard_node_id_, hard_scene_id, hard_node_id);
}

// Nodes are looked up by their scene's name, so the scene's row has to be found first.
int getFieldSidBySceneNode(int scene_id, int node_id) {
  Ref<SSceneData> scene = getSceneData(scene_id);
  Ref<SFightFieldData> field = scene ? getNodeField(scene->sceneName_, node_id) : nullptr;
  return field ? field->field_id_ : 0;
}

int getAchievement(std::uint8_t achievement_id) {
  return game_client_->achievements.Find(achievement_id);
}
int getBranch(std::uint8_t achievement_id) {
  return game_client_->branch_quests_.Find(achievement_id);
}

// --- Others.

Ref<ChallegeMaxReward> getChallegeMaxReward() {
  return game_client_->challege_reward_;
}
void clearChallegeMaxReward() {
  game_client_->challege_reward_ = nullptr;
}

// Each number is set back to 0 as it is taken, so the caller must keep what it gets: a second call
// finds zeros until another result comes.
void getMineRobPlayerResult(int& is_win, int& money, int& is_coin, int& num, std::int64_t& user_id) {
  Client& client = *game_client_;
  is_win = std::exchange(client.mine_rob_win_, 0);
  money = std::exchange(client.mine_rob_money_, 0);
  is_coin = std::exchange(client.mine_rob_is_coin_, 0);
  num = std::exchange(client.mine_rob_num_, 0);
  user_id = std::exchange(client.mine_rob_user_id_, 0);
}

int getTimeLimitDiscountDataByType(int type) {
  auto data = game_client_->m_timeLimitDiscountData;
  return data && data->data ? data->data.Find(type, -1) : -1;
}

std::int64_t getPlayerDBId() {
  return ClientImport::getPlayerDBId(Me());
}

// The length comes from outside this function, so it is held within 0 to 64 before the text is
// made; a negative one gives an empty name.
Text getRandName(int sex_type) {
  std::array<std::uint8_t, 64> name{};
  int length = ClientImport::getRandName(sex_type, name);
  return std::string_view(reinterpret_cast<char*>(name.data()), Clamp<int>(length, 0, name.size()));
}

Ref<SBackflowData> getBackflowDataByGuid(std::uint8_t guid) {
  return game_client_->backflow_datas_.Find(guid);
}

// The maps nest by main, second and third type. Each level may be missing and is tested before the
// next is asked.
Ref<SBackflowData> getBackflowDataByType(std::uint8_t main_type, std::uint8_t second_type,
                                         std::uint8_t third_type) {
  auto seconds = game_client_->backflow_datas_by_value_.Find(main_type);
  auto thirds = seconds ? seconds.Find(second_type) : nullptr;
  return thirds ? thirds.Find(third_type) : nullptr;
}

bool IsInFamily() {
  auto member = game_client_->family_player_;
  return member && member->family_id_ != 0;
}

// The rank is read even when the record's family id is 0, a case that IsInFamily answers with
// false.
int GetFamilyRank() {
  auto member = game_client_->family_player_;
  return member ? member->rank_ : 0;
}
bool GetFamilyActiveOpen(int activityType) {
  return ClientImport::getFamilyActivityOpen(Me(), activityType);
}

Ref<SChargeSignData> getSChargeSignData(int month, int days) {
  return CopyNative<SChargeSignData>(ClientImport::getSChargeSignData(month, days));
}

}  // namespace GameClient

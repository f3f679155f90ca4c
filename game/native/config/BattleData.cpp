/*
 * Answers questions about scenes, their fields, rewards, units in battle and unit properties, and
 * passes on skill attacks. Questions about a scene start from its row, whose name together with a
 * node number leads to the fields, and a field's id leads to the player's score and count there.
 * Rewards and targets are written by the native library into fixed arrays and copied into lists.
 * Properties are found by name through one table and by number through another.
 */
#include "game/native/config/BattleData.h"

#include "abi/ActivityRecords.h"
#include "abi/AppearanceRecords.h"
#include "abi/BattleEnums.h"
#include "abi/BattleRecords.h"
#include "abi/CommonRecords.h"
#include "abi/CompetitionRecords.h"
#include "abi/GrowthRecords.h"
#include "abi/HeroRecords.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "abi/PveRecords.h"
#include "abi/SocialRecords.h"
#include "game/native/config/RowBodies.h"
#include "game/native/events/BattleEvents.h"
#include "game/native/import/Battle.h"
#include "game/native/model/BattleUnits.h"
#include "game/native/model/Player.h"

namespace GameClient {

#include "game/native/config/BattleData.inc"

namespace {

// Nodes are counted from 1, and this is the highest number that is asked for.
constexpr int lastNode = 19;

// The scenes of a range, up to the first number that has none.
Map<int, Ref<SSceneData>> ScenesFrom(int first, int last) {
  auto scenes = Map<int, Ref<SSceneData>>::New();
  for (int id = first; id <= last; ++id) {
    Ref<SSceneData> scene = getSceneData(id);
    // Relies on the numbers of a range having no gaps: with scenes 1, 2 and 4 only the first two
    // come back.
    if (!scene) break;
    scenes.Set(scene->scene_data_id_, scene);
  }
  return scenes;
}

}  // namespace

Map<int, Ref<SSceneData>> getAllNormalSceneDatas() {
  // The MAX constants stand one past the last number, hence the minus 1 here and in the ranges
  // below.
  return ScenesFrom(1, NORMAL_SCENEID_MAX - 1);
}
Map<int, Ref<SSceneData>> getAllHardSceneDatas() {
  return ScenesFrom(HARD_SCENEID_MIN, HARD_SCENEID_MAX - 1);
}
Map<int, Ref<SSceneData>> getAllActivitySceneDatas(int scene_type) {
  // Depends on the order of the enum, as all types between the two ends count as activities. Any
  // other type gets the scenes of the skill range.
  bool isActivity = scene_type >= ESceneType_Activity && scene_type <= ESceneType_GeneralStore;
  return isActivity ? ScenesFrom(ACTIVITY_SCENEID_MIN, ACTIVITY_SCENEID_MAX - 1)
                    : ScenesFrom(ACTIVITY_SKILL_SCENEID_MIN, ACTIVITY_SKILL_SCENEID_MAX - 1);
}

void getSceneTotalStar(int scene_sid, std::uint8_t& cur_star, std::uint8_t& max_star) {
  cur_star = max_star = 0;
  Ref<SSceneData> scene = getSceneData(scene_sid);
  if (!scene) return;
  for (int node = 1; node <= lastNode; ++node) {
    Ref<SFightFieldData> field = getNodeField(scene->sceneName_, node);
    // A node without a field, or with one that is not primary, is skipped and the search goes on,
    // unlike in getFieldDatasOfScene, which stops at the first gap.
    if (!field || !field->is_primary_) continue;
    std::uint8_t score = 0, count = 0;
    getUserFieldInfo(field->field_id_, score, count);
    cur_star += score;
    // A primary field counts for three stars whether it was played or not. Five such fields with
    // scores 3, 3, 2, 0 and 0 give 8 of 15. With 19 nodes the most is 57, which fits the byte.
    max_star += 3;
  }
}

Map<int, Ref<SFightFieldData>> getFieldDatasOfScene(int scene_sid) {
  auto fields = Map<int, Ref<SFightFieldData>>::New();
  Ref<SSceneData> scene = getSceneData(scene_sid);
  // An unknown scene ends the loop before its first step and gives an empty map.
  for (int node = 1; scene && node <= lastNode; ++node) {
    Ref<SFightFieldData> field = getNodeField(scene->sceneName_, node);
    // Stopping here keeps the keys without gaps from 1, so a map that is not empty has a field 1;
    // getSceneDailyCount relies on that.
    if (!field) break;
    fields.Add(node, field);
  }
  return fields;
}

List<Ref<SFightFieldArmysData>> getSFightFieldArmysDatas(int scene_id, int node_id) {
  Ref<SSceneData> scene = getSceneData(scene_id);
  Ref<SFightFieldData> field = scene ? getNodeField(scene->sceneName_, node_id) : nullptr;
  return field ? CopyUntilNull<SFightFieldArmysData>(field->armys_hint_)
               : List<Ref<SFightFieldArmysData>>::New();
}

bool getSceneDailyCount(int scene_sid, std::uint8_t& daily_count, int& daily_count_max) {
  auto fields = getFieldDatasOfScene(scene_sid);
  if (fields.Count() == 0) return false;
  std::uint8_t score = 0;
  // The first field stands for the whole scene. Its score is fetched only because the call
  // delivers both, and is dropped.
  getUserFieldInfo(fields[1]->field_id_, score, daily_count);
  daily_count_max = GetAddTimesDailyMax(fields[1]);
  return true;
}

bool getMeetCsv(int guid, int& evt, Text& desc, Text& img) {
  Address descAt = 0, imgAt = 0;
  // When there is no such row, desc and img keep what the caller had in them.
  if (!ClientImport::getMeetCsv(guid, evt, descAt, imgAt)) return false;
  desc = CopyNative<Text>(descAt);
  img = CopyNative<Text>(imgAt);
  return true;
}

// --- Rewards.

List<Ref<PlayerReward>> getFightFieldDropItems(int field_sid) {
  std::array<int, 20> types{}, ids{};
  int count = 0;
  ClientImport::getFightFieldDropItems(Me(), field_sid, count, types, ids);
  auto items = List<Ref<PlayerReward>>::New();
  // Entries of the same index in types and ids make one reward. The clamp keeps the loop inside
  // the arrays whatever count comes back.
  for (int i = 0; i < Clamp(count, 0, 20); ++i) items.Add(PlayerReward::Of(types[i], ids[i]));
  return items;
}

List<Ref<PlayerReward>> getAllDropItemCell(int drop_id) {
  std::array<int, DROPITEMS_MAX_NUM> types{}, ids{}, counts{};
  int count = 0;
  auto items = List<Ref<PlayerReward>>::New();
  if (!ClientImport::getDropItem(drop_id, count, types, ids, counts)) return items;
  for (int i = 0; i < Clamp<int>(count, 0, DROPITEMS_MAX_NUM); ++i) {
    items.Add(PlayerReward::Of(types[i], ids[i], counts[i]));
  }
  return items;
}

List<Ref<PlayerReward>> getGeneralReward(int field_id) {
  std::array<Address, 10> slots{};
  return Copies<PlayerReward>(slots, ClientImport::getGeneralReward(Me(), field_id, slots));
}

List<Ref<PlayerReward>> getDisplayRewards(int field_id) {
  std::array<Address, 10> slots{};
  return Copies<PlayerReward>(slots, ClientImport::getDisplayRewards(Me(), field_id, slots));
}

List<Ref<PlayerReward>> getRoundDropRewardByType(std::uint8_t type, std::uint8_t& ex_para) {
  std::array<Address, 5> slots{};
  int count = ClientImport::getRoundDropRewardByType(Me(), type, ex_para, slots);
  // More than five is not cut down to five but gives an empty list.
  return Copies<PlayerReward>(slots, count <= 5 ? count : 0);
}

// --- Units in battle.

List<Ref<SSkillTarget>> getSkillTargets(int unit_id, int skill_id) {
  std::array<Address, 12> slots{};
  int count = 0;
  // The call writes the count as well as the slots, so it has to come before the copying.
  ClientImport::getSkillTargets(Me(), unit_id, skill_id, count, slots);
  return Copies<SSkillTarget>(slots, count);
}

List<Ref<BuffStateData>> getUnitBuffStateData(int unit_id) {
  Ref<SkillBuffData> buffs = getUnitBuffData(unit_id);
  // Gives null, not an empty list, for a unit without buff data, so callers must test for it.
  return buffs ? CopyUntilNull<BuffStateData>(buffs->m_buffSate) : nullptr;
}

void skillAttack(int unit_id, int skill_id, int target_id, int target_part, std::uint8_t slot_id) {
  // A target_part of 0 means the unit itself. With target 40 and a part whose child unit is 41,
  // the attack goes to 41; if no child unit is found, it falls back to 40.
  int part = target_part && isUnitHasChildUnit(target_id) ? getUnitChildUnit(target_id, target_part) : 0;
  ClientImport::skillAttack(Me(), unit_id, skill_id, part ? part : target_id, slot_id);
  ServerEvents::handleEndPVPTimerCmd();
}

void getPvpFieldCardsReplay(int field_sid, const List<Ref<SCardDisplayInfo>>& src_cards,
                            const List<Ref<SCardDisplayInfo>>& tar_cards) {
  // Only the first three of the eight slots on each side are used. Nulls among them are skipped,
  // so each side adds between none and three cards.
  constexpr int shown = 3;
  std::array<Address, 8> own{}, enemy{};
  ClientImport::getPvpFieldCardsReplay(Me(), field_sid, own, enemy);
  // The cards are added to the caller's lists, which are not emptied first.
  src_cards.AddRange(CopySkippingNull<SCardDisplayInfo>(own.data(), shown));
  tar_cards.AddRange(CopySkippingNull<SCardDisplayInfo>(enemy.data(), shown));
}

Ref<Locate_PlayerInfo_Pack> getPveTargetData() {
  auto looks = CopyNative<SProxyFashion>(ClientImport::getPveTargetData(Me()));
  // Tested before the pack is made, so callers get null when there is no target, not a blank pack.
  if (!looks) return nullptr;
  auto target = New<Locate_PlayerInfo_Pack>();
  target->wingId_ = looks->wing_id_;
  target->fashioId_ = looks->fashion_id_;
  target->hair_plant_id_ = static_cast<std::uint8_t>(looks->hair_id_);
  target->body_plant_id_ = static_cast<std::uint8_t>(looks->body_id_);
  target->custom_hair_color_ = looks->hair_color_;
  target->custom_body_color_ = looks->body_color_;
  target->prof_ = static_cast<std::uint8_t>(looks->pro_id_);
  target->show_appearace_ = 1;
  return target;
}

// --- Properties.

int getPropIndex(Text prop_name) {
  // Gives -1 both for an unknown name and as long as there is no table, so callers need only one
  // test.
  return unitPropsIndexes_ ? unitPropsIndexes_.Find(prop_name, -1) : -1;
}
Text getPropName(int index) {
  return index >= 0 && index < unitPropsDict_.Count() ? unitPropsDict_[index] : Text();
}
double getUnitProp(const std::array<double, 100>& props, Text prop_name) {
  int index = getPropIndex(prop_name);
  // An unknown name arrives here as -1 and gives 0, which cannot be told from a property that is
  // 0. UNIT_PROP_MAX must not exceed the 100 entries of props.
  return index >= 0 && index < UNIT_PROP_MAX ? props[index] : 0;
}

}  // namespace GameClient

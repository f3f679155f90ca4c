/*
 * Defines the shared tables and answers the client's lookups from them with addresses of rows,
 * plain numbers or filled arrays. While a table is read, column functions such as Enemy turn text
 * into records, and CompleteSkill and CompleteItem add what a row leaves out. Items and stages
 * need each other: an item lists the stages that drop it, and a stage's rewards must name items
 * that exist. The second table plainItems breaks that circle, so the check of rewards must not use
 * items itself.
 */
#include "clientdll/Rows.h"

#include <algorithm>

#include "abi/BattleEnums.h"
#include "abi/ItemEnums.h"
#include "clientdll/Exports.h"
#include "clientdll/battle/SkillTexts.h"
#include "engine/base/RecordTables.h"

#include "clientdll/Rows.inc"

using namespace GameClient;

namespace {

constexpr int topLevel = 255;  // of a skill: as high as it goes

Address Enemy(std::string_view item);
void CompleteSkill(SkillRow& skill);
void CompleteItem(SItemData& item);

}  // namespace

Table<SPlayerExpData> levels("levels", {"level_"});
Table<SLimitSystemData> systems("systems", {"guid_"});
Table<ActiveOpenAtCell> openingHours("opening-hours", {"id_"});
Table<VipRow> vip("vip", {"vip_level", "vip_func_type"});

Table<HeroRow> heroes("heroes", {"card_sid_"});
Table<SAttributeField> heroAttributes("hero-attributes", {"m_nGuid", "m_nInitStar"});
Table<SCardExpData> heroLevels("hero-levels", {"level_"});
Table<SCardStarData> heroStars("hero-stars", {"star_level_"});
Table<SOfficialRankData> ranks("rank-needs", {"official_rank_"});
Table<SOfficialRankUp> rankUps("rank-prices", {"official_rank_id_"});
Table<SOfficialRankProp> rankProps("rank-properties", {"official_rank_id_"},
                                   {RecordsIn<SPropEntity>("attrs_")});
Table<SkillRow> skills("skills", {"skill_id_"}, {NamesIn<SkillReach>("reach")}, CompleteSkill);
Table<SkillLevelRow> skillLevels("skill-levels", {"slot", "level"});
Table<SItemData> items("items", {"item_sid_"}, {RecordsIn<SItemMaterialData>("materials_")}, CompleteItem);

Table<SSceneData> scenes("scenes", {"scene_data_id_"}, {RecordsIn<PlayerReward>("chest_reward_")});
Table<StageRow> stages("stages", {"field_id_"},
                       {{"armys_hint_", Enemy}, {"allies", Enemy}, RecordsIn<PlayerReward>("chest")},
                       [](StageRow& stage) {
                         constexpr int onDaysOfMoreTries = 2;
                         if (stage.field_type_ == ESceneType_Hard) stage.add_times_ = onDaysOfMoreTries;
                       });

Table<ValueRow> values("values", {"name"}, {RecordsIn<PlayerReward>("rewards")});
Table<WordRow> words("words", {"word"});

// As they stand in the file, without the stages where they are found, whose rewards are checked by them.
static Table<SItemData> plainItems("items", {"item_sid_"}, {RecordsIn<SItemMaterialData>("materials_")});

// An update may bring an item after what gives it.
static bool IsThere(int item) {
  // Only a miss makes the table read ahead, and the second lookup decides, so an id that is still
  // unknown then is an error for the caller.
  if (!plainItems.Get(item)) plainItems.ReadAhead();
  return static_cast<bool>(plainItems.Get(item));
}

template <>
Column RecordsIn<PlayerReward>(const char* field) {
  return {field, [](std::string_view item) {
            auto reward = New<PlayerReward>();
            Address place = PlaceRecord(reward, item);
            // Two colons make three parts, the least that is accepted: "a:b" is refused and
            // "a:b:c" passes.
            if (std::ranges::count(item, ':') < 2) Throw("too few parts: " + std::string(item));
            bool isItem = reward->reward_type_ == ERewardType_Item;
            // Only rewards of the item kind are looked up; the ids of other kinds aren't checked
            // here.
            if (isItem && !IsThere(reward->reward_id_)) Throw("no such item: " + std::string(item));
            return place;
          }};
}

namespace {

// "1403:2:3:1": the hero, its stars and rank, and 1 for the boss.
Address Enemy(std::string_view item) {
  auto parts = Text(item).Split(":");
  // A part that is left out counts as 1 and one that is no number as 0: "1403:2" gives two stars
  // and rank 1.
  auto part = [&](int i) { return i < parts.Count() ? ParseUInt16(parts[i]).value_or(0) : 1; };
  Ref<HeroRow> hero = heroes.Get(parts[0]);
  if (!hero) Throw("no hero " + std::string(item));
  auto enemy = New<SFightFieldArmysData>();
  enemy->army_id_ = hero->card_sid_;
  enemy->army_icon_ = hero->cardIcon_;
  enemy->atlas_name_ = hero->atlasName_;
  enemy->card_star_level_ = part(1);
  enemy->card_official_rank_ = part(2);
  enemy->boss_flag_ = parts.Count() > 3;
  enemy->force_type_ = hero->force_type_;
  enemy->attribute_id_ = hero->attribute_id_;
  return Keep(enemy);
}

void CompleteSkill(SkillRow& skill) {
  // Both ids are the same here, which is why getSSkillDataByRawId can share SkillAt with
  // getSSkillData.
  skill.skill_raw_id_ = skill.skill_id_;
  if (skill.isActive_ && skill.skill_Desc_.IsEmpty()) skill.skill_Desc_ = DescriptionOf(skill);
}

// Where it comes from.
void CompleteItem(SItemData& item) {
  std::size_t places = 0;
  for (const Ref<StageRow>& stage : stages.GetAll()) {
    auto& drops = stage->reward_hint_;
    bool isThere = std::find(drops.begin(), drops.end(), item.item_sid_) != drops.end();
    // Places are filled in the order of the stages until drop_path_ is full; later stages that
    // drop the item are left out.
    if (isThere && places < item.drop_path_.size()) item.drop_path_[places++] = stages.At(stage->field_id_);
  }
  if (item.dropDesc_.IsEmpty()) item.dropDesc_ = "任務や催しの報酬などで手に入ります。";
  // What can be bought for diamonds can also be paid with them where it is missing.
  if (item.cost_type_ == ECostType_Money) item.money_cost = item.cost_value_;
}

// The skill's row at a level from 0, which is made when it is first asked for.
Address SkillAt(int id, int level) {
  static std::map<std::pair<int, int>, Address> made;
  // The entry is made before the row is known, so an unknown skill or a level that is too high is
  // remembered as 0 and not looked up again. Otherwise later calls get the address kept by the
  // first.
  auto [at, isNew] = made.try_emplace({id, level});
  Ref<SkillRow> row = isNew ? skills.Get(id) : nullptr;
  if (!row) return at->second;
  // The level is written into a copy, or it would show in the table's row, from which all levels
  // are made.
  row = CopyRecord(row);
  int highest = levels.GetAll().Count();
  // Levels count from 0 but are shown from 1. If the table of levels has 60 rows, 59 is shown as
  // 60 and is the last to get a row, 60 would be 61 and gives none, and topLevel is shown as 60.
  row->skill_show_level_ = level == topLevel ? highest : level + 1;
  if (row->skill_show_level_ <= highest) at->second = Keep(row);
  return at->second;
}

}  // namespace

int Figure(const char* name) {
  Ref<ValueRow> row = values.Get(name);
  // A missing name is an error here, whereas getGlobalVar answers 0 for it.
  if (!row) Throw(std::string("no figure ") + name);
  return static_cast<int>(row->value);
}

double SkillPower(const Ref<SkillRow>& skill, int level) {
  // With a power of 100 and a step of 20, level 0 gives 100 and level 3 gives 160.
  return skill->power + skill->power_step * level;
}

// --- The player's levels, and what they open.

Address getSPlayerExpData(int level) {
  return levels.At(level);
}
Address getActiveOpenAtCell(int id) {
  return openingHours.At(id);
}
Address getLimitSystemData(int guid) {
  return systems.At(guid);
}
int getAllLimitSystemDataIds(Slots<int, 128> ids) {
  return systems.FillIds(ids);
}
float getVipFuncNum(int, int vip_level, int func_type) {
  Ref<VipRow> row = vip.Get(vip_level, func_type);
  return row ? row->vip_func_num : 0;
}
int getSVipFunc(int, int vip_level, Slots<Address, 100> svip_func_list) {
  int count = 0;
  for (const Ref<VipRow>& row : vip.GetAll()) {
    if (row->vip_level == vip_level) svip_func_list[count++] = vip.At(vip_level, row->vip_func_type);
  }
  // A level without any rows is told as -1, not as an empty list.
  return count ? count : -1;
}

// --- Heroes, skills and items.

Address getSCardData(int card_sid) {
  return heroes.At(card_sid);
}
Address getCardAttrData(int guid, int star) {
  return heroAttributes.At(guid, star);
}
Address getSCardStarData(int star_level) {
  return heroStars.At(star_level);
}
int getCardStarStatus(int, int cur_star_level, int& next_star_fragment, int& next_star_coin) {
  Ref<SCardStarData> star = heroStars.Get(cur_star_level);
  // Without a row for that star, or with no fragments to pay for the next, the answer is 0 and
  // both references stay as they were.
  if (!star || !star->next_fragment_num_) return 0;
  next_star_fragment = star->next_fragment_num_;
  next_star_coin = star->next_coin_;
  return 1;
}
int getCardSkills(int card_sid, Slots<int, 10> skills) {
  Ref<HeroRow> hero = heroes.Get(card_sid);
  int count = 0;
  if (!hero) return count;
  for (int skill : hero->skills) {
    // The parameter hides the table of the same name, so this fills the client's array. Gaps are
    // closed: 7, 0, 9 arrives as 7, 9 with a count of 2.
    if (skill) skills[count++] = skill;
  }
  return count;
}

Address getSSkillData(int skill_id, int level) {
  return SkillAt(skill_id, level);
}
Address getSSkillDataByRawId(int skill_raw_id, int level) {
  return SkillAt(skill_raw_id, level);
}
Address getSSkillLevelData(int slot, int level) {
  return skillLevels.At(slot, level);
}

int getItemListbyEffect(int item_effect, Slots<int, 50> item_ids) {
  int count = 0;
  for (const Ref<SItemData>& item : items.GetAll()) {
    // The limit is the length of the client's array; matches beyond it are neither stored nor
    // counted.
    if (item->item_effect_ == item_effect && count < 50) item_ids[count++] = item->item_sid_;
  }
  return count;
}

// --- Scenes and stages.

Address getSceneData(int scene_sid) {
  return scenes.At(scene_sid);
}
Address getSceneDataFromName(const char* scene_name) {
  return scenes.First([=](const SSceneData& scene) { return scene.sceneName_ == scene_name; });
}
Address getSFightField(int field_sid) {
  return stages.At(field_sid);
}
Address getSNodeField(const char* scene_name, int node_id) {
  // The lookup by name gives a native address, so the scene is copied back into a record before
  // its id can be compared with those of the stages.
  auto scene = CopyNative<SSceneData>(getSceneDataFromName(scene_name));
  return scene ? stages.First([&](const StageRow& stage) {
    return stage.scene_data_id_ == scene->scene_data_id_ && stage.scene_node_id_ == node_id;
  })
               : 0;
}

// --- Figures by name, and texts.

double getGlobalVar(const char* key_str) {
  Ref<ValueRow> row = values.Get(key_str);
  return row ? row->value : 0;
}
int getGlobalRewards(const char* key_str, Slots<Address, 5> rewards) {
  Ref<ValueRow> row = values.Get(key_str);
  int count = 0;
  // A missing row is treated as five empty rewards, which leaves the count at 0.
  for (Address reward : row ? row->rewards : std::array<Address, 5>{}) {
    if (reward) rewards[count++] = reward;
  }
  return count;
}

const char* filterSensitiveWords(const char* content) {
  // Static, so that the pointer returned outlives the call; the next call overwrites the text.
  static Text masked;  // the client copies it at once
  masked = content;
  for (const Ref<WordRow>& row : words.GetAll()) {
    // A word of three UTF-16 units becomes three asterisks. Each row works on what the ones before
    // it have masked, so the order of the table matters where one word contains another.
    masked = masked.Replace(row->word, std::string(row->word.Length16(), '*'));
  }
  return masked.CStr();
}
const char* getVersionBuildStr() {
  return "1.0.0";
}

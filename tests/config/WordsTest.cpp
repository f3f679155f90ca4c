// Words that speak of something which another table decides.
#include <filesystem>
#include <fstream>
#include <sstream>

#include "abi/BattleEnums.h"
#include "clientdll/battle/Fight.h"
#include "engine/device/Paths.h"
#include "game/battle/formation/RecommendFormationDataMap.h"
#include "game/config/VNLocalDataManager.h"
#include "game/guide/LeadLevelUpConfigMap.h"
#include "game/native/config/BattleData.h"
#include "game/pve/campaign/FightFieldDataMap.h"
#include "game/pve/preparation/BossIntroduceDataMap.h"
#include "tests/Play.h"

using namespace GameClient;

namespace {

// Compares the game's tables with each other, and at the end the texts of the source tree with a
// list of agreed words. The fixture reads the packaged tables anew for each test, which then walks
// heroes, stages or news and looks up what another table says of the same thing. Tests that pass
// over stages or news count what they did compare and demand a minimum, so a lookup that suddenly
// finds nothing fails instead of passing unchecked. The last test needs no tables and reads files
// under the working directory.
class WordsOfTables : public Play {
 protected:
  WordsOfTables() { ReadTablesFrom(Str(Paths::Packaged(), "/sharedata/").String()); }
};

// Healers heal, and whatever is always on raises something that the hero's other skills live by.
TEST_F(WordsOfTables, HeroesCanDoWhatTheirProfessionAndSkillsPromise) {
  for (const Ref<HeroRow>& hero : heroes.GetAll()) {
    bool heals = false, usesArms = false, usesMagic = false;
    std::vector<Ref<SkillRow>> passive;
    for (int id : hero->skills) {
      // An id without a row is passed over, so this test tells nothing about missing skills.
      Ref<SkillRow> skill = skills.Get(id);
      if (!skill) continue;
      if (!skill->isActive_) {
        // Passive skills are set aside until the loop ends, since the three flags are complete
        // only then. One that stands first in the list would otherwise be judged before the skills
        // it serves.
        passive.push_back(skill);
        continue;
      }
      // Healing is counted apart from arms and magic: a magic skill aimed at friends sets both
      // heals and usesMagic.
      heals |= skill->target_type_ == ETargetType_Friend;
      (skill->isMagic ? usesMagic : usesArms) = true;
    }
    // Reads as "if FuZhu, then heals": a hero of another attack type passes whatever his skills
    // are.
    EXPECT_TRUE(heals || hero->attack_type_ != ECardAttackType_FuZhu) << hero->cardName_.String();
    // From the property a passive raises to whether an active skill makes use of it. A hero with
    // nothing but magic skills has usesArms false, so a passive that raises Pierce fails while
    // MagicPierce passes.
    const std::map<int, bool> isOfUse = {{Attack, usesArms},
                                         {Pierce, usesArms},
                                         {Magic, usesMagic},
                                         {MagicPierce, usesMagic},
                                         {HealEffect, heals}};
    for (const Ref<SkillRow>& skill : passive) {
      auto use = isOfUse.find(skill->property);
      // A property that is not in the map passes, as nothing here says which skills would need it.
      EXPECT_TRUE(use == isOfUse.end() || use->second)
          << hero->cardName_.String() << " " << skill->skillName_.String();
    }
  }
}

TEST_F(WordsOfTables, NobodyIsRecommendedWhomTheBossBeats) {
  auto lineUps = VNLocalDataManager::GetLocalDataMap<RecommendFormationDataMap>();
  auto bosses = VNLocalDataManager::GetLocalDataMap<BossIntroduceDataMap>();
  int asked = 0;
  for (const Ref<StageRow>& stage : stages.GetAll()) {
    if (!stage->boss_flag_) continue;
    // Gathers the heroes of both tables for this one stage. A hero named by both is asked about
    // twice, which only raises the count.
    auto recommended = List<int>::New();
    if (auto lineUp = lineUps->GetDataBySceneName(Str(stage->scene_data_id_)))
      recommended.AddRange(lineUp->cards);
    if (auto boss = bosses->GetDataBySceneId(stage->scene_data_id_)) recommended.AddRange(boss->cards);
    // The hints are read up to the first null entry, and of these only bosses matter.
    for (const Ref<SFightFieldArmysData>& enemy : CopyUntilNull<SFightFieldArmysData>(stage->armys_hint_)) {
      if (!enemy->boss_flag_) continue;
      for (int hero : recommended) {
        Unit own, other;
        own.fighter.hero = hero;
        other.fighter.hero = enemy->army_id_;
        // The recommended hero stands first, so the relation is seen from his side. Only Weaken is
        // refused; a neutral relation is good enough.
        EXPECT_NE(RelationOf(own, other), EForceRelationType_Weaken)
            << heroes.Get(hero)->cardName_.String() << " in " << stage->fieldName_.String();
        ++asked;
      }
    }
  }
  // Counts pairs of hero and boss, not stages: three heroes against two bosses add 6.
  EXPECT_GT(asked, 100);
}

TEST_F(WordsOfTables, WhoIsRecommendedMayFightAllBattlesOfHisScene) {
  auto lineUps = VNLocalDataManager::GetLocalDataMap<RecommendFormationDataMap>();
  int asked = 0;
  for (const Ref<StageRow>& stage : stages.GetAll()) {
    // The limit belongs to one node but the line-up to the whole scene, so the same heroes must
    // satisfy the limit of each node that has one.
    auto limit = getSForceLimitData(stage->scene_data_id_, stage->scene_node_id_);
    auto lineUp = lineUps->GetDataBySceneName(Str(stage->scene_data_id_));
    if (!limit || !lineUp) continue;
    auto isOfForce = [&](int hero) { return heroes.Get(hero)->force_type_ == limit->force_type_; };
    // With a limit_num_ of 3, a line-up of six passes if at least three of them are of the
    // demanded force.
    EXPECT_GE(lineUp->cards.FindAll(isOfForce).Count(), limit->limit_num_) << stage->fieldName_.String();
    ++asked;
  }
  EXPECT_GT(asked, 5);
}

TEST_F(WordsOfTables, TheChapterMapShowsWhoFights) {
  auto map = VNLocalDataManager::GetLocalDataMap<FightFieldDataMap>();
  int shown = 0;
  for (const Ref<StageRow>& stage : stages.GetAll()) {
    // Goes from the field to its chapter and back to the chapter's fields, as the icons hang on
    // the entry found there. A stage without such an entry is not compared.
    auto chapter = map->getFieldsByChapterId(map->getChapterIdById(stage->field_id_));
    auto place = chapter.Find([&](auto& one) { return one->id == stage->field_id_; });
    if (!place) continue;
    auto enemies = CopyUntilNull<SFightFieldArmysData>(stage->armys_hint_);
    // Both heads must belong to enemies of the stage, though one enemy may account for both.
    for (const ::Text& head : {place->icon, place->passIcon}) {
      auto isHis = [&](auto& enemy) { return heroes.Get(enemy->army_id_)->cardIcon_ == head; };
      EXPECT_TRUE(enemies.Find(isHis)) << stage->fieldName_.String() << ": " << head.String();
    }
    ++shown;
  }
  EXPECT_GT(shown, 100);
}

TEST_F(WordsOfTables, NewsLeadToThePageOfTheirName) {
  int pages = 0;
  for (const auto& news :
       VNLocalDataManager::GetLocalDataMap<LeadLevelUpConfigMap>()->m_leadLevelUpDataList) {
    // A text "Aの画面の「B」C" splits into "A" and "B」C"; cutting the second piece at 」 leaves B, which
    // the title must contain. Without the phrase there is only one piece, and the entry is
    // skipped.
    auto words = news->Content1.Split("の画面の「");  // "「...」 on the hero's page"
    if (words.Count() < 2) continue;
    EXPECT_TRUE(news->Title.Contains(words[1].Split("」")[0])) << news->Content1.String();
    ++pages;
  }
  EXPECT_GT(pages, 5);
}

TEST(Words, OneThingHasOneName) {
  // The key is the word that must not occur, the value the one to use, which appears only in the
  // message. The search is for plain substrings, so a key also matches inside a longer word, and a
  // stem such as 引き継 catches its endings.
  const std::map<std::string, std::string> names = {{"将魂", "かけら"},
                                                    {"回胴", "運だめし"},
                                                    {"怒気", "怒り"},
                                                    {"法術", "計略"},
                                                    {"倉庫", "袋"},
                                                    {"福利", "催し"},
                                                    {"タップ", "触れる"},
                                                    {"競技場", "闘技場"},
                                                    {"軍団の祝福", "神将の祝福"},
                                                    {"商店更新札", "雑貨屋の更新札"},
                                                    {"引き継", "アカウント切替"},
                                                    {"勢力相性", "属性の相性"},
                                                    {"ステージ", "戦場"},
                                                    {"星三つ", "三つ星"}};
  int files = 0;
  // The paths are relative, so the test must run from the directory that holds these folders; a
  // missing one throws. The tests folder is left out, or the table above would find its own keys.
  for (const char* folder : {"content", "game", "clientdll"}) {
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
      std::string kind = entry.path().extension();
      if (kind != ".txt" && kind != ".csv" && kind != ".xml" && kind != ".cpp") continue;
      if (entry.path().stem() == "nicknames") continue;  // players call things as they like
      std::ostringstream text;
      text << std::ifstream(entry.path()).rdbuf();
      for (const auto& [other, name] : names)
        EXPECT_EQ(text.str().find(other), std::string::npos)
            << other << " is " << name << ": " << entry.path();
      ++files;
    }
  }
  // Guards against a run that finds the folders but hardly any texts in them.
  EXPECT_GT(files, 1000);
}

}  // namespace

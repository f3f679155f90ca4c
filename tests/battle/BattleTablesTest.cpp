// The tables that say how battles look: skills, effects, models and movements.
#include <gtest/gtest.h>

#include "game/battle/effects/StateEffectMap.h"
#include "game/battle/effects/VNSkillInfoContainer.h"
#include "game/battle/effects/VNSkillTypeEventInfoContainer.h"
#include "game/battle/tables/AnimationIDMap.h"
#include "game/battle/tables/FingureMap.h"
#include "game/battle/tables/LuaModelMap.h"
#include "game/battle/tables/VNOperaInfoMap.h"
#include "game/battle/tables/VNSkillMap.h"
#include "game/battle/tables/VNTeamSkillMap.h"

namespace {

// Gives each reader of a battle table a few CSV lines, broken ones among them, and looks at what
// it has kept. Each input goes to SetMapCsv as a list whose first line is a heading, then the
// public maps of the table are read back. What is broken ends in one of three ways: a value falls
// back to a default, a group or row is dropped, or the whole read throws Error. Each block makes
// tables of its own, so no test depends on another.
TEST(BattleTables, ReadEffectsGroupByGroup) {
  auto skills = New<VNSkillInfoContainer>();
  skills->SetMapCsv({"header", "A,9,0.2,0.4,,,9,0.6,0.8,,", "A,9,1,2,,\r", "B,25,0,1,,", "C,,0,1,,", "D,x",
                     "E,1,2,3,4", "F,9,zero,1,,,9,0,1,,", ""});
  auto effects = skills->m_skillInfoMap["A"]->m_effectList;
  // A has two groups of five cells in its first row and one in its second, so rows of the same
  // name add up: 2 + 1 = 3, in reading order.
  ASSERT_EQ(effects.Count(), 3);
  EXPECT_EQ(effects[1]->m_startTime, 0.6);
  EXPECT_EQ(effects[2]->m_endTime, 2);
  // The four are A, B, D and F. C and E leave no entry.
  EXPECT_EQ(skills->m_skillInfoMap.Keys().Count(), 4);  // B and D are known, without effects
  EXPECT_EQ(skills->m_skillInfoMap["B"]->m_effectList.Count(), 0);
  EXPECT_EQ(skills->m_skillInfoMap["D"]->m_effectList.Count(), 0);
  // The start "zero" can't be read and costs F that group alone; the group after it is kept.
  EXPECT_EQ(skills->m_skillInfoMap["F"]->m_effectList.Count(), 1);
  // A bad parameter is graver than a bad time: "many" in the last cell stops the whole read.
  EXPECT_THROW(skills->SetMapCsv({"", "A,12,0,1,,1|many|1|_Hit"}), Error);
}

TEST(BattleTables, ReadWhatIsLeftOfBadParameters) {
  auto read = [](VNSkillEffectType kind, const char* parameters) {
    return ReadEffectInfo(ToInt(kind), 0, 1, parameters);
  };
  auto flying = read(VNSkillEffectType::Flying, "13|\"FX_Arrow\"|1|1|2|3|||").As<FlyingEffectInfo>();
  EXPECT_EQ(flying->m_resourceName, "FX_Arrow");
  // The quotes around the name are gone, and the vector comes from the fourth to sixth parts,
  // 1|2|3.
  EXPECT_EQ(flying->m_sourceRelative, (Vec3{1, 2, 3}));
  EXPECT_FALSE(flying->m_forward);
  EXPECT_TRUE(
      read(VNSkillEffectType::Flying, "13|FX_Arrow|2").As<FlyingEffectInfo>()->m_resourceName.IsEmpty());
  // One unreadable part, "north", is enough to lose the name that was read before it.
  auto flash = read(VNSkillEffectType::Flash, "16|FX|2|0|0|0|0|0|north").As<FlashEffectInfo>();
  EXPECT_TRUE(flash->m_resourceName.IsEmpty());
  EXPECT_EQ(flash->m_positive, 0);
  auto color = read(VNSkillEffectType::ColorChange, "0.5|1|0|0|1|1|1|1|1|_Color").As<ColorChangeEffectInfo>();
  // The opacity stands first in the text: 0.5|1|0|0 becomes red 1, green 0, blue 0, alpha 0.5.
  EXPECT_EQ(color->m_colorFrom, (Color{1, 0, 0, 0.5f}));
  auto sound = read(VNSkillEffectType::Audio, "A#B|7").As<AudioEffectInfo>();
  // Two names joined by # make it a random choice.
  EXPECT_TRUE(sound->m_randomAudio);
  EXPECT_EQ(sound->m_volume, 1);
}

TEST(BattleTables, ReadHowSkillsArePlayed) {
  auto skills = New<VNSkillMap>();
  skills->SetMapCsv({"header", "A,Zhaoyun,20,28,4,5,10,2,1,0,2,0,1,2,0.3,2.5, 1,1,0,1\r", ",Zhaoyun,20",
                     "B,Zhaoyun,20,28,4,5,10,2,1,0,1,1,1,2,0.3,2.5,,,,", "C,Zhaoyun,many"});
  // A and B. The row without a name and the one with "many" for a number are left out, of the list
  // by prefab too.
  EXPECT_EQ(skills->m_presentInfoMap.Count(), 2);
  EXPECT_EQ(skills->m_prefabNameSkillList["Zhaoyun"].Count(), 2);
  auto show = skills->m_presentInfoMap["A"];
  EXPECT_FALSE(show->m_farAttack || show->m_needPrepare || show->m_blackScreen);
  EXPECT_TRUE(show->m_prepareBlackScreen && show->m_lookAtTarget);
  // Both rows say 2.5, but A needs no preparation and so gets 0.
  EXPECT_EQ(show->m_prepareTime, 0);
  EXPECT_EQ(skills->m_presentInfoMap["B"]->m_prepareTime, 2.5f);
  // This row ends after sixteen cells. B above leaves the last four empty, which is allowed;
  // leaving them out is not.
  EXPECT_THROW(skills->SetMapCsv({"", "A,Zhaoyun,20,28,4,5,10,2,1,0,1,1,1,2,0.3,2.5"}), Error);

  auto plays = New<VNTeamSkillMap>();
  plays->SetMapCsv({"header", "Oath,3,40|1,Dance|0.5,x|2|90|20|0,1|2|0||1,,,,,,,,,,"});
  auto parts = plays->m_teamSkills["Oath"]->m_teamSkills;
  ASSERT_EQ(parts.Count(), 2);
  // "x" is read as 0 and the part is kept.
  EXPECT_EQ(parts[0]->m_posX, 0);
  // Its fourth value is empty, yet the animation is 20.
  EXPECT_EQ(parts[1]->m_animationName, 20);
}

TEST(BattleTables, ReadWhatShowsInAState) {
  auto states = New<StateEffectMap>();
  states->SetMapCsv({"header", "Freeze,cold,1|_MainColor|0.3|0.5|1,6\r", ",nameless,6", "",
                     "Weak,,7|x, 1|_MainColor|1|1|1,,4|0.5,4|1.5|2", "Plain,"});
  auto freeze = states->m_effects["Freeze"];
  ASSERT_EQ(freeze.Count(), 2);
  EXPECT_EQ(freeze[0].As<ColorStateEffectInfo>()->m_color, (Color{0.3f, 0.5f, 1, 1}));
  EXPECT_EQ(freeze[1]->m_stateEffectType, VNStateEffectType::AnimatorEnable);
  auto weak = states->m_effects["Weak"];  // what has no known kind is left out
  // The two cells of kind 4. Kind 7 is unknown, and the space before the 1 keeps that cell from
  // being read as kind 1.
  ASSERT_EQ(weak.Count(), 2);
  // "4|0.5" names no layer and gets 1.
  EXPECT_EQ(weak[0].As<LayerWeightStateEffectInfo>()->m_layerIdx, 1);
  // 1.5 is cut down to 1.
  EXPECT_EQ(weak[1].As<LayerWeightStateEffectInfo>()->m_layerWeight, 1);
  EXPECT_EQ(weak[1].As<LayerWeightStateEffectInfo>()->m_layerIdx, 2);
  EXPECT_EQ(states->m_effects.Count(), 3);
  // A state may have one row only, unlike a skill, whose rows add up.
  EXPECT_THROW(states->SetMapCsv({"", "A,", "A,"}), Error);
  EXPECT_THROW(states->SetMapCsv({"", "A,,0|FX|NoBone|0|0|0|0|0|0"}), Error);
}

TEST(BattleTables, KnowMovementsWithTheirEffects) {
  auto effects = New<VNSkillTypeEventInfoContainer>();
  effects->SetMapCsv(
      {"header", "M,7,x,y", "M,3,10,0,1,,A|1", "M,3,9,0,1,,", "M,4,20,0,1,,", "M,5,x,y", "M,6,1,2,3"});
  auto movements = effects->m_skillInfoMap["M"];
  EXPECT_EQ(movements.Count(), 3);  // 4 and 5 without effects
  // Both rows for movement 3 go into one list, though their effects are of different kinds.
  EXPECT_EQ(movements[3]->m_effectList.Count(), 2);
  EXPECT_THROW(effects->SetMapCsv({"", "M,3,10,0,1,,A|1", "M,3,x"}), Error);

  auto names = New<AnimationIDMap>();
  names->SetMapCsv({"header", "Idle,1", "", "Bad,one", "Generic_Dead,2\r"});
  EXPECT_EQ(names->m_animationIDMap.Count(), 2);
  EXPECT_EQ(names->m_animationNameMap[2], "Generic_Dead");
  // Names are looked up by number as well, so two names can't share one.
  EXPECT_THROW(names->SetMapCsv({"", "Idle,1", "Run,1"}), Error);
}

TEST(BattleTables, KnowModelsOperasAndWhatStagesLoad) {
  auto models = New<FingureMap>();
  const char* rest = ",7,0,1,,,0|0|0,Real,,,,1.5,,1,,1,";
  models->SetMapCsv({"header", Str("M\t", rest), Str("M", rest, ",Base"), Str("N", rest, ",Base\r"), ""});
  EXPECT_EQ(models->m_finfureMapDataDic.Count(), 2);
  EXPECT_TRUE(models->m_finfureMapDataDic["M"]->IsBoss);
  // The tab after the first M is trimmed, which makes the second M a duplicate; the first row
  // stays, and it has no cell for a base.
  EXPECT_TRUE(models->m_finfureMapDataDic["M"]->BasePrefabName.IsNone());
  EXPECT_EQ(models->m_finfureMapDataDic["N"]->BasePrefabName, "Base");
  EXPECT_THROW(models->SetMapCsv({"", "M,7,0,1"}), Error);

  auto operas = New<VNOperaInfoMap>();
  operas->SetMapCsv({"header", "Oath,5,Music,", "Oath,long,Music,A|B \r"});
  // Here the later row replaces the earlier one: its "long" gives 0 instead of the 5 from before.
  EXPECT_EQ(operas->m_prefabOperaInfo["Oath"]->m_animationLength, 0);
  EXPECT_EQ(operas->m_prefabOperaInfo["Oath"]->m_sound, "A|B");

  auto stages = New<LuaModelMap>();
  stages->SetMapCsv({"header", "1101,A||B,9001,,0,9002\r", "1101,C"});
  auto stage = stages->getDataById(1101);
  // Empty entries are dropped, and the second row for 1101 changes nothing.
  EXPECT_EQ(Join(stage->opList, "+"), "A+B");
  // The models are gathered from several cells, without the empty one and the 0.
  EXPECT_EQ(Join(stage->lua_modelList, "+"), "9001+9002");
  EXPECT_FALSE(stages->getDataById(7));
}

}  // namespace

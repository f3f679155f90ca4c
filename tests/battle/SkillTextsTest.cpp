// What the pages say of each skill, held to what a fight makes of it.
#include <regex>

#include "abi/BattleEnums.h"
#include "clientdll/battle/Fight.h"
#include "engine/device/Paths.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "tests/Play.h"

namespace {

// Holds the numbers in skill and state descriptions against what the fight code does with them.
// The fixture reads the packaged tables, Said picks a percentage out of a description, and the
// tests build fighters with chosen figures, run a Fight and compare. Further tests pin rules of
// the fight itself, such as counterblows, bleeding, fallen bosses and rage. Units() lists the own
// side first, then the enemies, and the tests index it that way.
class SkillTexts : public Play {
 protected:
  SkillTexts() { ReadTablesFrom(Str(Paths::Packaged(), "/sharedata/").String()); }

  // The number after these words in the skill's description; -1 without one.
  static double Said(const SkillRow& skill, int level, const char* before) {
    auto row = GameClient::getSkillData(skill.skill_id_, level);
    std::string text = row->getSkillDesc(GameClient::Me(), hero).String();
    std::smatch number;
    // The words become part of the pattern, and the number must follow them directly with a %
    // behind it. Empty words find the first percentage in the text.
    bool isThere = std::regex_search(text, number, std::regex(Str(before, "([0-9.]+)%").String()));
    return isThere ? std::stod(number[1]) : -1;
  }

  static constexpr int hero = 1101;
  static constexpr int levels[] = {1, 2, 60};
};

TEST_F(SkillTexts, TellHowHardTheyStrikeSomebodyWithoutDefence) {
  // A blow may stray by 5.1% of what is expected: a skill of 120% should do 12000, give or take
  // 612. If the phrase is missing, Said's -1 makes the tolerance negative and the check fails.
  constexpr double attack = 10'000, luck = 0.051;
  Fighter fighter{.hero = hero, .slot = 1};
  // Enough hp that no blow is cut short by a death. Attack and Magic are equal, so one formula
  // serves both kinds of skill.
  fighter.figures[HpMax] = 1e9;
  fighter.figures[Attack] = fighter.figures[Magic] = attack;
  fighter.figures[Hit] = 100;
  fighter.figures[AntiCritical] = 100;
  for (const Ref<SkillRow>& row : skills.GetAll()) {
    for (int level : levels) {
      if (!row->isActive_) continue;
      Fight fight({.own = {fighter}, .enemies = {fighter}, .luck = 1});
      Unit *caster = fight.Units()[0], *enemy = fight.Units()[1];
      // Skills that heal need room: from 1 hp the whole amount fits in.
      caster->hp = 1;
      double expected = attack * Said(*row, level, "攻撃力の") / 100;
      auto blows = fight.Cast(*caster, {row, level},
                              row->target_type_ == GameClient::ETargetType_Enemy ? enemy : caster);
      // Healing counts as negative damage, hence the absolute value.
      EXPECT_NEAR(std::abs(blows[0].damage), expected, expected * luck) << row->skill_id_;
    }
  }
}

TEST_F(SkillTexts, TellWhatPassiveOnesAdd) {
  for (const Ref<SkillRow>& row : skills.GetAll()) {
    for (int level : levels) {
      if (row->isActive_ || !row->property) continue;
      Fighter fighter{.hero = hero, .slot = 1};
      fighter.figures.fill(100);
      // The skill's id and its level go into the same place of two arrays.
      fighter.lent[0] = row->skill_id_;
      fighter.skills[0] = level;
      Fight fight({.own = {fighter}, .enemies = {fighter}, .luck = 1});
      // Figures start at 100, so a text that says 12% must give 112. The tolerance covers rounding
      // to one decimal.
      EXPECT_NEAR(fight.Units()[0]->fighter.figures[row->property], 100 + Said(*row, level, ""), 0.051)
          << row->skill_id_;
    }
  }
}

TEST_F(SkillTexts, TellAllThatTheyBring) {
  const std::pair<int, const char*> texts[] = {
      {311, "敵一体に物理攻撃力の{0:0}%の物理ダメージを与える。会心率が30%高い。倒すと怒りが2戻る。"},
      {424, "自分の兵力を物理攻撃力の{0:0}%分回復する。味方全体を3ターン「反撃」状態にする。"},
      {425,
       "味方全体を計略攻撃力の{0:0}%分回復する。3ターン「再生」状態にする。"
       "倒れた味方一人が30%の兵力で立ち上がる。"},
      {431, "味方全体を計略攻撃力の{0:0}%分回復する。悪い状態も治す。3ターン「知略」状態にする。"},
      {444,
       "敵の前後二体に物理攻撃力の{0:0}%の物理ダメージを与える。40%の確率で1ターン「気絶」状態にする。"
       "与えたダメージの30%を吸収する。"}};
  // Compares the stored text, with {0:0} not yet filled in.
  for (auto [skill, text] : texts) EXPECT_EQ(skills.Get(skill)->skill_Desc_, text);
}

TEST_F(SkillTexts, TellThatWhoeverIsStruckStrikesBack) {
  constexpr int strikesTheRow = 301, counter = 14;
  Fighter fighter{.hero = hero, .slot = 1};
  fighter.figures[HpMax] = 1e6;
  fighter.figures[Attack] = 1;
  fighter.figures[Hit] = 100;
  std::vector<Fighter> enemies(3, fighter);
  // Puts the three enemies in slots 1, 2 and 3.
  for (int i : {1, 2}) enemies[i].slot += i;
  Fight fight({.own = {fighter}, .enemies = enemies});
  std::vector<Unit*> units = fight.Units();
  // Only the first and third enemy get the state. The second is struck as well but must not appear
  // among the answers. High hp and an attack of 1 keep everyone standing.
  for (int ready : {1, 3}) fight.Change(*units[ready], counter, 9);
  Skill skill{skills.Get(strikesTheRow)};
  auto answers = fight.StrikingBack(*units[0], skill, fight.Cast(*units[0], skill, units[1]));
  EXPECT_EQ(answers, (std::vector<Unit*>{units[1], units[3]}));
}

TEST_F(SkillTexts, BleedingTakesNoVictory) {
  constexpr int bleeding = 11;
  Fighter frail{.hero = hero, .slot = 1};
  frail.figures[HpMax] = 100;
  // Ten times the hp, so a single blow decides. The own fighter bleeds from the start and must win
  // nevertheless.
  frail.figures[Attack] = 1000;
  frail.figures[Hit] = 100;
  Fight fight({.own = {frail}, .enemies = {frail}, .luck = 1});
  fight.Change(*fight.Units()[0], bleeding, 9);
  EXPECT_TRUE(fight.Play());
}

// Unless a hero is still with them.
TEST_F(SkillTexts, SoldiersFallWithTheirBoss) {
  constexpr int soldier = 9001, strikesOne = 1;
  // Only the boss is struck. With a soldier beside him the fight is won at once; with a hero it
  // goes on.
  for (int other : {soldier, hero}) {
    Fighter fighter{.hero = hero, .slot = 1};
    fighter.figures[HpMax] = 100;
    fighter.figures[Attack] = 1000;
    fighter.figures[Hit] = 100;
    Fighter boss = fighter, follower = fighter;
    boss.isBoss = true;
    follower.hero = other;
    follower.slot = 2;
    Fight fight({.own = {fighter}, .enemies = {boss, follower}, .luck = 1});
    fight.Cast(*fight.Units()[0], {skills.Get(strikesOne)}, fight.Units()[1]);
    EXPECT_EQ(fight.IsWon(), other == soldier);
  }
}

// In place of his next turn.
TEST_F(SkillTexts, ABossWhoBeginsToRageStrikesAtOnce) {
  Fighter fighter{.hero = hero, .slot = 1};
  fighter.figures[HpMax] = 100;
  fighter.figures[Speed] = 1;
  Fighter boss = fighter;
  boss.isBoss = true;
  // The faster boss acts first, so his turn is already used up when he begins to rage.
  boss.figures[Speed] = 2;
  Fight fight({.own = {fighter}, .enemies = {boss}, .luck = 1});
  Unit *own = fight.Units()[0], *raging = fight.Units()[1];
  fight.BeginRound();
  EXPECT_EQ(fight.Next(), raging);
  raging->hp = 10;
  fight.Enrage();
  // Rage puts him in front of the waiting fighter. The extra strike is taken from the next round,
  // where only the own fighter is left waiting.
  for (Unit* next : {raging, own}) EXPECT_EQ(fight.Next(), next);
  fight.BeginRound();
  EXPECT_EQ(fight.Waiting(), std::vector<Unit*>{own});
}

TEST_F(SkillTexts, TellHowMuchAStateChanges) {
  int told = 0;
  // Ids run from 1 without gaps, as the first missing state ends the loop. The count at the end
  // catches a loop that stopped too early or found no percentages.
  for (int id = 1; auto state = StateOf(id); ++id) {
    std::smatch share;
    std::string text = state->desc.String();
    if (!std::regex_search(text, share, std::regex("([0-9]+)%"))) continue;
    // The share is a fraction and may be negative: 30% in the text fits 0.3 or -0.3.
    EXPECT_NEAR(std::stod(share[1]), std::abs(state->share) * 100, 0.01) << text;
    ++told;
  }
  EXPECT_GT(told, 5);
}

}  // namespace

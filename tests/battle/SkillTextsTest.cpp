// What the pages say of each skill, held to what a fight makes of it.
#include <regex>

#include "abi/BattleEnums.h"
#include "clientdll/battle/Fight.h"
#include "engine/device/Paths.h"
#include "game/native/Client.h"
#include "game/native/config/HeroData.h"
#include "tests/Play.h"

namespace {

class SkillTexts : public Play {
 protected:
  SkillTexts() { ReadTablesFrom(Str(Paths::Packaged(), "/sharedata/").String()); }

  // The number after these words in the skill's description; -1 without one.
  static double Said(const SkillRow& skill, int level, const char* before) {
    auto row = GameClient::getSkillData(skill.skill_id_, level);
    std::string text = row->getSkillDesc(GameClient::Me(), hero).String();
    std::smatch number;
    bool isThere = std::regex_search(text, number, std::regex(Str(before, "([0-9.]+)%").String()));
    return isThere ? std::stod(number[1]) : -1;
  }

  static constexpr int hero = 1101;
  static constexpr int levels[] = {1, 2, 60};
};

TEST_F(SkillTexts, TellHowHardTheyStrikeSomebodyWithoutDefence) {
  constexpr double attack = 10'000, luck = 0.051;
  Fighter fighter{.hero = hero, .slot = 1};
  fighter.figures[HpMax] = 1e9;
  fighter.figures[Attack] = fighter.figures[Magic] = attack;
  fighter.figures[Hit] = 100;
  fighter.figures[AntiCritical] = 100;
  for (const Ref<SkillRow>& row : skills.GetAll()) {
    for (int level : levels) {
      if (!row->isActive_) continue;
      Fight fight({.own = {fighter}, .enemies = {fighter}, .luck = 1});
      Unit *caster = fight.Units()[0], *enemy = fight.Units()[1];
      caster->hp = 1;
      double expected = attack * Said(*row, level, "攻撃力の") / 100;
      auto blows = fight.Cast(*caster, {row, level},
                              row->target_type_ == GameClient::ETargetType_Enemy ? enemy : caster);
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
      fighter.lent[0] = row->skill_id_;
      fighter.skills[0] = level;
      Fight fight({.own = {fighter}, .enemies = {fighter}, .luck = 1});
      EXPECT_NEAR(fight.Units()[0]->fighter.figures[row->property], 100 + Said(*row, level, ""), 0.051)
          << row->skill_id_;
    }
  }
}

}  // namespace

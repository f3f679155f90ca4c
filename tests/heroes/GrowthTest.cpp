// All ways in which heroes grow: each brings at once what a fight reads, and the power that is shown.
#include "game/native/config/BattleData.h"
#include "game/native/config/HeroData.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/Heroes.h"
#include "tests/Play.h"

namespace {

constexpr int hero = 1101;

struct Way {
  const char* step;
  std::vector<const char*> needs = {};
};

// One after the other, with the same hero.
const Way ways[] = {
    {"cardStarUp 1101", {"own 32101 300"}},
    {"useItem 30016 9 1 1101", {"own 30016 9"}},
    {"cardOfficialRankUp 1101", {"gm initCardItem 1101", "equipAllItems 1101"}},
    {"own 1103"},                    // a destiny
    {"equipStrengthen 1101 0 0 1"},  // the weapon
    {"equipStrengthen 1101 3 0 5"},  // the boots
    {"equipAwaken 1101 1", {"own 30031 200"}},
    {"equipAutoRune 1101", {"gm test_rune 20"}},
    {"petCombineCard 1101 1 0", {"gm addpet 2001"}},
    {"strengthenWarSoul 1001 1", {"activeOneWarSoul 1001", "own 30501 9"}},
    {"playerImageActive 1"},
    {"handleWeaponMsg 0 1", {"own 30601 9"}},
    {"useGeneralItem 1101 0", {"own 30401 30", "own 30402 30"}},
    {"uniqueSkillLevelUp 1101", {"own 30301 9"}},
    {"cardAwaken 1101 1", {"hero 1101 level 59 rank 14 star 25", "own 32101 900", "own 30032 900"}},
    {"cardAwaken 1101 2"},
    {"cardAwaken 1101 3"},
    {"cardAwaken 1101 4"},
};

class Growth : public Play {
 protected:
  // What a fight reads of the hero.
  static std::vector<double> Figures() {
    std::array<double, GameClient::UNIT_PROP_MAX> base{}, now{};
    GameClient::getUnitProps(hero, base, now);
    std::vector<double> figures;
    for (const char* name : {"hp_max_", "attack_[1]", "attack_[2]", "defence_[1]", "defence_[2]", "critical_",
                             "anti_critical_", "hit_", "dodge_", "speed_"})
      figures.push_back(now[GameClient::getPropIndex(name)]);
    return figures;
  }
};

TEST_F(Growth, IsFeltInEachWay) {
  for (const char* command : {"level 60", "vip 12", "stage 12 6", "coin 9000000", "money 90000",
                              "hero 1990 rank 14", "hero 1101 level 50 rank 14 star 3"})
    Do(command);
  for (const Way& way : ways) {
    for (const char* command : way.needs) Do(command);
    auto before = Figures();
    int power = GameClient::getUnitZhanLi(hero);
    Do(way.step);
    auto after = Figures();
    EXPECT_NE(before, after) << way.step;
    for (std::size_t i = 0; i < before.size(); ++i) EXPECT_GE(after[i], before[i]) << way.step;
    EXPECT_GT(GameClient::getUnitZhanLi(hero), power) << way.step;
  }
}

TEST_F(Growth, TakesNoPillsBeyondTheLastLevel) {
  for (const char* command : {"level 60", "hero 1101 level 59", "own 30016 9"}) Do(command);
  int pills = core->item_bag_->getItemCount(30016);
  Do("useItem 30016 9 1 1101");
  EXPECT_EQ(pills - core->item_bag_->getItemCount(30016), 3);
}

}  // namespace

/*
 * Raises the four awakening parts of a hero and the stars of his unique skill, and turns both into
 * gains on his figures. The two commands change the hero, show him again and only then raise the
 * event for the client. The hero stores his awakening from 0, while the tables and the client
 * count from 1 once he has enough stars, so levels are read through AwakeningOf. The Growth
 * objects are called whenever a hero's figures are worked out.
 */
#include "clientdll/heroes/awakening/Awakening.h"

#include "abi/BattleEnums.h"
#include "abi/HeroResults.h"
#include "abi/ItemEnums.h"
#include "clientdll/Commands.h"
#include "clientdll/Exports.h"
#include "clientdll/Tables.h"
#include "clientdll/items/bag/Goods.h"
#include "clientdll/raise/Cards.h"

using namespace GameClient;

namespace {

Table<SCardAwakenData> awakenings("hero-awakenings", {"id_", "level_"},
                                  {RecordsIn<SAttriPair>("attri_"), RecordsIn<SCostItem>("cost_items_")});
Table<SCardAwakenRatioData> ratios("awakening-ratios", {"id_"});  // by kinds of heroes
Table<SUniqueSkillCsvData> uniqueSkills("unique-skills", {"Level"}, {RecordsIn<SCostItem>("Items")});

// Keeps the order of the costs; Awaken relies on the first being the fragments.
std::vector<Good> GoodsOf(const List<Ref<SCostItem>>& costs) {
  std::vector<Good> goods;
  for (auto cost : costs) {
    goods.push_back({cost->cost_type_, cost->cost_item_id_, static_cast<double>(cost->cost_item_num_)});
  }
  return goods;
}

// Nothing is changed before all checks have passed, so a failed attempt costs nothing.
AwakeningResult::Code Awaken(Game& game, Hero& hero, int part) {
  // The part comes from the client; this also keeps part - 1 inside the arrays below.
  if (hero.star < topStar || part < 1 || part > std::ssize(hero.awakened)) return AwakeningResult::TooEarly;
  auto levels = AwakeningOf(hero);
  // The row of the present level holds the price and the conditions of leaving it.
  auto row = awakenings.Get(part, levels[part - 1]);
  if (!row || row->is_max_level_) return AwakeningResult::AtTheTop;
  for (int i = 0; i < std::ssize(levels); ++i) {
    // If part 1 needs part 2 at level 3, a part 2 at level 2 ends here. The part's own entry is
    // passed over.
    if (i + 1 != part && levels[i] < row->limit_level_[i]) return AwakeningResult::OthersFirst;
  }
  std::vector<Good> costs = GoodsOf(row->getCostItem());
  if (!costs.empty()) costs[0].id = heroes.Get(hero.sid)->fragment_id_;  // the hero's own
  // Tried one by one only to tell which is short; they are charged together below.
  for (std::size_t i = 0; i < costs.size(); ++i) {
    if (CanPay(game, {costs[i]})) continue;
    return i == 0                            ? AwakeningResult::TooFewFragments
           : costs[i].kind == ECostType_Coin ? AwakeningResult::TooFewCoins
                                             : AwakeningResult::Missing;
  }
  Charge(game, costs);
  ++hero.awakened[part - 1];
  return AwakeningResult::Done;
}

Verb cardAwaken("cardAwaken", [](Game& game, Words& words) {
  Ref<Hero> hero = HeroOf(game, words.Int());
  int part = words.Int();
  auto outcome = Awaken(game, *hero, part);
  Show(game, *hero);
  // TooEarly also stands for a part out of range, for which there is no level to read.
  int level = outcome == AwakeningResult::TooEarly ? 0 : AwakeningOf(*hero)[part - 1];
  Raise::handleCardAwaken(game.Client(), outcome, hero->sid, part, level);
});

Verb uniqueSkillLevelUp("uniqueSkillLevelUp", [](Game& game, Words& words) {
  Ref<Hero> hero = HeroOf(game, words.Int());
  // The row of the next star: with 0 stars it is row 1, and past the last there is none.
  auto row = uniqueSkills.Get(hero->uniqueStars + 1);
  if (!row || !CanUseUniqueSkill(*hero)) Refuse();
  std::vector<Good> costs = GoodsOf(row->getCostItems());
  costs.insert(costs.begin(), {ECostType_Coin, 0, static_cast<double>(row->Cost_Coin)});
  Charge(game, costs);
  ++hero->uniqueStars;
  Show(game, *hero);
  Raise::handleSkillLevelUp(game.Client(), hero->sid, getSSkillData(UniqueSkillOf(*hero), hero->uniqueStars),
                            static_cast<std::uint8_t>(ESkillSlot_5));
});

// A basis of 2000, a ratio of 0.5 and a value of 300 give 2000 * 0.5 * 300 / 10000 = 30.
Growth awakening([](Game&, const Hero& hero, const Figures& basis, Figures& gained) {
  constexpr double whole = 10000;
  auto levels = AwakeningOf(hero);
  for (int i = 0; i < std::ssize(levels); ++i) {
    auto row = levels[i] ? awakenings.Get(i + 1, levels[i]) : nullptr;
    if (!row) continue;
    auto ratio = ratios.Get(heroes.Get(hero.sid)->attack_type_)->getRatioByAwakenId(i + 1);
    // Ratios go by the place of the gain in its row, not by its property, so both tables have to
    // keep the same order.
    for (int j = 0; auto gain : row->getAttri()) {
      gained[gain->attri_index_] += basis[gain->attri_index_] * ratio[j++] * gain->attri_value_ / whole;
    }
  }
});

// One percent of the basis for each star, as getUniqueSkillDesc tells the player.
Growth uniqueSkill([](Game&, const Hero& hero, const Figures& basis, Figures& gained) {
  for (Property property : {HpMax, Attack, Magic, Defence, MagicDefence}) {
    gained[property] += basis[property] * hero.uniqueStars / 100;
  }
});

}  // namespace

std::array<int, 4> AwakeningOf(const Hero& hero) {
  std::array<int, 4> levels{};
  if (hero.star < topStar) return levels;
  // A part that was never raised is at level 1 as soon as the stars suffice.
  for (int i = 0; i < std::ssize(levels); ++i) levels[i] = hero.awakened[i] + 1;
  return levels;
}

int UniqueSkillOf(const Hero& hero) {
  return hero.sid * 100 + 5;
}

bool CanUseUniqueSkill(const Hero& hero) {
  return hero.level >= uniqueSkills.Get(1)->Unlock_Level;
}

void OpenUniqueSkill(Game& game, const Hero& hero, int oldLevel) {
  // Told only when the level is crossed: with an Unlock_Level of 60, going from 59 to 61 tells it,
  // from 60 to 61 does not.
  if (!CanUseUniqueSkill(hero) || oldLevel >= uniqueSkills.Get(1)->Unlock_Level) return;
  Raise::handleSkillOpen(game.Client(), hero.sid, static_cast<std::uint8_t>(ESkillSlot_5));
}

void BeginAwakening(Game& game, const Hero& hero, int oldStar) {
  if (hero.star < topStar || oldStar >= topStar) return;
  for (int part = 1; part <= std::ssize(hero.awakened); ++part) {
    Raise::handleCardAwaken(game.Client(), AwakeningResult::Done, hero.sid, part,
                            AwakeningOf(hero)[part - 1]);
  }
}

// --- What the client asks.

Address getSCardAwakenData(int id, int level) {
  return awakenings.At(id, level);
}
Address getSCardAwakenRatioData(int id) {
  // The client asks by hero, but the rows are by his attack type.
  Ref<HeroRow> hero = heroes.Get(id);
  return hero ? ratios.At(hero->attack_type_) : 0;
}
Address getSUniqueSkillCsvData(int, int level) {
  return uniqueSkills.At(level);
}
const char* getUniqueSkillDesc(int, int level) {
  // Static, so that the pointer outlives the call; the next call overwrites the text.
  static Text said;  // the client copies it at once
  said = Str("奥義の星", level, "：兵力・攻撃・防御 +", level, "%");
  return said.CStr();
}

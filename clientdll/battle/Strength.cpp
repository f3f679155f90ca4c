/*
 * Gives opponents a share of the power that the par table names for their level. SetStrength works
 * out the target from par, share and role, and SetPower scales the figures to reach it.
 */
#include "clientdll/battle/Strength.h"

#include <algorithm>

#include "engine/base/RecordTables.h"

#include "clientdll/battle/Strength.inc"

namespace {

constexpr double ofSoldier = 0.75, ofHero = 1, ofBoss = 1.5;
// Undoes the share of soldiers: 4/3 * 0.75 = 1, so a troop of soldiers alone gets the full share.
constexpr double withoutHeroes = 4.0 / 3;
constexpr double bossHealth = 1.9, bossAttack = 0.65;  // its fight is to last
constexpr double leastGrowth = 0.1;  // what can't be scaled may alone be more than a weak one should have

Table<ParRow> par("par", {"level"});

double RoleOf(const Fighter& fighter) {
  return fighter.isBoss ? ofBoss : IsSoldier(fighter) ? ofSoldier : ofHero;
}

}  // namespace

// Takes the row by position, so the table must run from level 1 without gaps. Level 0 gets the
// first row.
Ref<ParRow> ParAt(int level) {
  auto all = par.GetAll();
  return all[std::clamp(level, 1, all.Count()) - 1];
}

// Days must rise from row to row, as the search stops at the first later one. A day before all of
// them gets the first row.
Ref<ParRow> ParOnDay(double day) {
  auto all = par.GetAll();
  int reached = 0;
  while (reached + 1 < all.Count() && all[reached + 1]->day <= day) ++reached;
  return all[reached];
}

void SetStrength(std::vector<Fighter>& opponents, double share) {
  if (std::all_of(opponents.begin(), opponents.end(), IsSoldier)) share *= withoutHeroes;
  for (Fighter& fighter : opponents) {
    SetPower(fighter, share * ParAt(fighter.level)->power * RoleOf(fighter));
    // The changes for bosses come after SetPower, which would otherwise scale them away. A second
    // call would apply them once more to the ratio of health to attack.
    if (!fighter.isBoss) continue;
    fighter.figures[HpMax] *= bossHealth;
    for (Property property : {Attack, Magic}) fighter.figures[property] *= bossAttack;
  }
}

int PowerOf(const Fighter& fighter) {
  return PowerOf(fighter.figures, fighter.skills);
}
int PowerOf(const std::vector<Fighter>& fighters) {
  int power = 0;
  for (const Fighter& fighter : fighters) power += PowerOf(fighter);
  return power;
}

void SetPower(Fighter& fighter, double power) {
  constexpr Property scaled[] = {HpMax, Attack, Magic, Defence, MagicDefence};
  Figures others = fighter.figures;
  for (Property property : scaled) others[property] = 0;
  double fixed = PowerOf(others), growing = PowerOf(fighter.figures) - fixed;
  if (growing <= 0) return;
  // With power 1000, a skill share of 1.25, fixed 200 and growing 300, the growth is (800 - 200) /
  // 300 = 2.
  double growth = std::max((power / ShareOfSkills(fighter.skills) - fixed) / growing, leastGrowth);
  for (Property property : scaled) fighter.figures[property] *= growth;
}

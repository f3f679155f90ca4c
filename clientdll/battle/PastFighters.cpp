/*
 * Copies fighters field by field into records that can be kept, and back into fighters for a new
 * fight. Keep and Again have to name the same fields, or a field known to one of them is lost on
 * the way. Order and number of the fighters stay the same.
 */
#include "clientdll/battle/PastFighters.h"

#include <algorithm>

#include "engine/base/RecordTables.h"

#include "clientdll/battle/PastFighters.inc"

List<Ref<PastFighter>> Keep(const std::vector<Fighter>& fighters) {
  auto kept = List<Ref<PastFighter>>::New();
  for (const Fighter& fighter : fighters) {
    auto one = New<PastFighter>();
    one->hero = fighter.hero;
    one->star = fighter.star;
    one->level = fighter.level;
    one->rank = fighter.rank;
    one->slot = fighter.slot;
    one->look = fighter.look;
    one->isBoss = fighter.isBoss;
    one->health = fighter.health;
    one->skills = fighter.skills;
    one->lent = fighter.lent;
    // The record's size decides how many figures are copied, so a Fighter must have at least that
    // many.
    std::copy_n(fighter.figures.begin(), one->figures.size(), one->figures.begin());
    kept.Add(one);
  }
  return kept;
}

std::vector<Fighter> Again(const List<Ref<PastFighter>>& kept) {
  std::vector<Fighter> fighters;
  for (const Ref<PastFighter>& one : kept) {
    // The braces fill Fighter by position, so the values must follow the order of its members.
    Fighter fighter{one->hero, one->star, one->level, one->rank, one->slot, one->look, one->isBoss};
    fighter.health = one->health;
    fighter.skills = one->skills;
    fighter.lent = one->lent;
    std::copy(one->figures.begin(), one->figures.end(), fighter.figures.begin());
    fighters.push_back(fighter);
  }
  return fighters;
}

/*
 * Keeps health as a share from 0 to 1, in a list with one entry for each hero or slot. KeepWounds
 * writes it after a fight and StillStanding reads it before the next, so both need the same name
 * member.
 */
#include "clientdll/battle/Wounds.h"

#include "engine/base/RecordTables.h"

#include "clientdll/battle/Wounds.inc"

static Ref<Wound> WoundOf(const Wounds& wounds, int hero) {
  return wounds.Find([=](const Ref<Wound>& wound) { return wound->hero == hero; });
}

double HealthOf(const Wounds& wounds, int hero) {
  Ref<Wound> wound = WoundOf(wounds, hero);
  return wound ? wound->health : 1;
}

// The list is a handle, so a new entry reaches the caller's list in spite of the const.
void SetHealth(const Wounds& wounds, int hero, double health) {
  Ref<Wound> wound = WoundOf(wounds, hero);
  if (!wound) {
    wound = New<Wound>();
    wound->hero = hero;
    wounds.Add(wound);
  }
  wound->health = static_cast<float>(health);
}

void KeepWounds(Fight& fight, int side, const Wounds& wounds, int Fighter::*name) {
  for (Unit* unit : fight.Units()) {
    if (unit->side == side)
      SetHealth(wounds, unit->fighter.*name, unit->hp / std::round(unit->fighter.figures[HpMax]));
  }
}

std::vector<Fighter> StillStanding(std::vector<Fighter> fighters, const Wounds& wounds, int Fighter::*name) {
  for (Fighter& fighter : fighters) fighter.health = HealthOf(wounds, fighter.*name);
  // Those without an entry count as 1 and stay.
  std::erase_if(fighters, [](const Fighter& fighter) { return fighter.health <= 0; });
  return fighters;
}

// What is left of the heroes' health where it stays from battle to battle.
#pragma once

#include "clientdll/battle/Fight.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/battle/Wounds.inc"

using Wounds = List<Ref<Wound>>;

double HealthOf(const Wounds& wounds, int hero);  // 1 for an unhurt one
void SetHealth(const Wounds& wounds, int hero, double health);
// Guards may be alike: what is left of them is kept by their slots.
void KeepWounds(Fight& fight, int side, const Wounds& wounds, int Fighter::*name = &Fighter::hero);
// Without those who have fallen.
std::vector<Fighter> StillStanding(std::vector<Fighter> fighters, const Wounds& wounds,
                                   int Fighter::*name = &Fighter::hero);

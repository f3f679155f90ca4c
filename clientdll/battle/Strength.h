// How strong opponents are. Par is what a player has at a level who plays a quarter of an hour a day; whoever
// stands in the player's way is a share of it:
//
//   auto robbers = FightersOf(armies, level);
//   SetStrength(robbers, 0.7);
#pragma once

#include "clientdll/battle/Fight.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/battle/Strength.inc"

Ref<ParRow> ParAt(int level);      // that of the highest level for whatever is above it
Ref<ParRow> ParOnDay(double day);  // of the level that is reached by then

// Each gets that share of par at its level: soldiers less than heroes, bosses more. Soldiers who come without
// any hero are a third stronger.
void SetStrength(std::vector<Fighter>& opponents, double share);

int PowerOf(const Fighter& fighter);                // with its skills
int PowerOf(const std::vector<Fighter>& fighters);  // of all together, as they are

// Health, attacks and defences rise or fall alike until the fighter has that power.
void SetPower(Fighter& fighter, double power);

// The outfits of heroes, as the fights and the heroes themselves ask for them.
#pragma once

#include <array>

#include "abi/Types.h"

class Game;

// The skills that outfits put in place of a hero's own, by slot; 0 leaves the own one.
std::array<int, 4> SkillsInPlace(Game& game, int hero);
int SlotOfLentSkill(int skill);  // -1 for a skill that no outfit lends
int AptitudeGained(Game& game, int hero);
int SkillLevelsGained(Game& game, int hero);  // for each of its skills, by what it wears

int LookOf(Game& game, int hero);     // the row of heroes.txt that its outfit shows; 0 without one
Address Dressed(int hero, int look);  // the hero itself in those looks, for the client

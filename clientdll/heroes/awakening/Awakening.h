// How heroes grow at the very end: four parts that awaken at 25 stars, and a unique skill.
#pragma once

#include "clientdll/heroes/details/Heroes.h"

std::array<int, 4> AwakeningOf(const Hero& hero);  // the level of each part, 0 until there are 25 stars
int UniqueSkillOf(const Hero& hero);               // its number
bool CanUseUniqueSkill(const Hero& hero);
// Tell the client what a new level or star has opened.
void OpenUniqueSkill(Game& game, const Hero& hero, int oldLevel);
void BeginAwakening(Game& game, const Hero& hero, int oldStar);

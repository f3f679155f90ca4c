// Quests count what the player does. Features tell of it: Note(game, Deed::Stage, 1101).
#pragma once

#include "engine/base/Enum.h"

class Game;

ENUM(Deed, int, Level, Stage, EliteStage, Sweep, HeroLevel, HeroStar, HeroRank, Skill, Equipment, Draw, Buy,
     Coins, Sell, Arena)

void Note(Game& game, Deed deed, int stage = 0, int times = 1);
void Reach(Game& game, Deed deed, int height);  // where the highest counts, not how often

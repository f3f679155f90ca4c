// The player's level, experience and stamina.
#pragma once

class Game;

int HighestLevel();  // for now
void SetLevel(Game& game, int level);
double ExperienceLeft(Game& game);  // that isn't lost beyond the highest level
// Stamina as it is now: it comes back by itself, up to what the level allows.
double Stamina(Game& game);

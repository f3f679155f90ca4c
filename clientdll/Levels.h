// The player's level, experience and stamina.
#pragma once

class Game;

int HighestLevel();  // for now
void SetLevel(Game& game, int level);
double ExperienceLeft(Game& game);  // that isn't lost beyond the highest level
// Stamina as it is now: it comes back by itself, up to what the level allows.
double Stamina(Game& game);

// What the tables tell depends on the level of whoever plays.
int LevelNow();

// Rows that are for players of some levels: to_level is 0 where it goes on.
template <class Row>
bool IsForLevel(const Row& row, int level = LevelNow()) {
  return row.from_level <= level && (!row.to_level || row.to_level >= level);
}

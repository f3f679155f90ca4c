// Titles: what stands beside a name for all to see. 0 is none.
#pragma once

class Game;

int TitleOf(Game& game);  // that the player wears
int TitleAt(int level);   // that others of a level wear

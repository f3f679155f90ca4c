// The campaign: which stages are open, what they give, and what was won.
#pragma once

class Game;

void WinUpTo(Game& game, int scene, int node);  // with all stars
int StagesWon(Game& game);

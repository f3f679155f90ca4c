// What the runes that heroes wear are worth, for the rankings.
#pragma once

class Game;

double PowerByRunes(Game& game);

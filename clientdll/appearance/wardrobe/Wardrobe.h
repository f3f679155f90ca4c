// What the player's clothes and wings are worth, for the rankings.
#pragma once

class Game;

double PowerByClothes(Game& game);
double PowerByWings(Game& game);

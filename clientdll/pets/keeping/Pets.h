// Pets: put together from fragments, fed, given stars and awakened. Each protects one hero, who grows by it.
#pragma once

class Game;

int KindOfPet(Game& game, int id);  // 0: the player has no such pet
// How often a pet of this kind has awakened that protects the hero; -1 when none does.
int AwakeningsOfProtector(Game& game, int hero, int kind);
bool FeedPet(Game& game, int id, double exp);  // false for one as high as its master, which eats nothing

// Pets: put together from fragments, fed, given stars and awakened. Each protects one hero, who grows by it.
#pragma once

class Game;

// The pet that follows somebody for all to see.
struct PetInSight {
  int kind = 0;  // 0 for none
  int awakenings = 0;
};
PetInSight FollowerOf(Game& game);               // of the player
PetInSight FollowerAt(int level, int fondness);  // of others: not everybody has one

int KindOfPet(Game& game, int id);  // 0: the player has no such pet
// How often a pet of this kind has awakened that protects the hero (of several: the most); -1 when none does.
int AwakeningsOfProtector(Game& game, int hero, int kind);
// What it has eaten of it: no more than makes it as high as its master.
double FeedPet(Game& game, int id, double exp);

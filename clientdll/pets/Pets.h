// Pets: put together from fragments, fed, given stars and awakened. Each protects one hero, who grows by it.
#pragma once

class Game;

int KindOfPet(Game& game, int id);             // 0: the player has no such pet
bool FeedPet(Game& game, int id, double exp);  // false for one as high as its master, which eats nothing

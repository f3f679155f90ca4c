// What ties heroes together: who belongs to a destiny gains by it once the player has them all, and more as
// all of them rise in rank.
#pragma once

#include <vector>

class Game;

void TellDestinies(Game& game);  // to a client that knows the heroes, but nothing of these
// After a hero has joined or changed his rank: the client hears of what is new. It knows nothing yet of who
// has just joined.
void CheckDestinies(Game& game, int joined = 0);
// A destiny of that hero, who is the player's, has come true and names the other.
bool AreTied(Game& game, int hero, int other);
// With whom he has one, true or not.
std::vector<int> WhoAreTiedTo(int hero);

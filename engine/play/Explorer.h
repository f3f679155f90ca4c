// Explorer: a player who tries everything. It looks at what can be touched, prefers what it hasn't touched
// yet, types, drags, holds and waits, and changes the circumstances from time to time. The same seed plays
// the same game. What nobody should meet (Watcher.h) is told in one line each, with a picture and all steps
// as a script that can be played again.
#pragma once

#include "engine/base/Numbers.h"

class Player;
struct Touchable;

namespace Explorer {

// What it has to be told of the game: a line of a script that changes the circumstances (another day, more or
// fewer things owned), and what it better leaves alone.
void Know(Text (*change)(Random& luck), bool (*endsTheProgram)(const Touchable& one));

// Plays on from where the player stands. Throws at the end when something was found.
void Explore(Player& player, double seconds, int seed);

}  // namespace Explorer

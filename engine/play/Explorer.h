// Explorer: a player who tries everything. It looks at what can be touched, prefers what it hasn't touched
// yet, types, drags, holds and waits, and changes the circumstances from time to time. The same seed plays
// the same game. From time to time it leaves a screen and comes back to the same page, which has to look as
// before. What nobody should meet (Watcher.h) is told in one line each, with a picture and all steps
// as a script that can be played again.
#pragma once

#include "engine/base/Numbers.h"

class Player;
struct Touchable;

namespace Explorer {

// What it has to be told of the game: a line of a script that changes the circumstances (another day, more or
// fewer things owned), what it better leaves alone, and a line that leads out of a screen and back to it,
// none where there is no such way.
void Know(Text (*change)(Random& luck), bool (*endsTheProgram)(const Touchable& one),
          Text (*comeBack)() = nullptr);

// Plays on from where the player stands. Throws at the end when something was found.
void Explore(Player& player, double seconds, int seed);

// Touches each button on the screens here that wasn't touched yet (Used.h), in so many steps at most, and
// tells the lines: for who adds them to a script.
void TouchTheRest(Player& player, int steps);

}  // namespace Explorer

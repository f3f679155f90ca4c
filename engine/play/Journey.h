// Journey: a text file that plays in a player's place, one line after the other; docs/architecture.md lists
// the words.
#pragma once

#include "engine/base/Text.h"

// False when a line didn't hold; the error on standard error names it, and tells what was on the screen.
// Pictures are kept in the folder; without one none are made.
bool PlayJourney(const Text& file, const Text& pictures);

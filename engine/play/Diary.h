// Diary: the last that was asked of the game, and what it answered ("own 30013 6", "sell 3: refused", "jump:
// unknown"), and the errors of the log ("error: ..."), for who looks into a failure or for one.
#pragma once

#include <vector>

#include "engine/base/Text.h"

namespace Diary {

void Note(const Text& line);
Text Read();  // a line for each, the latest last
int Count();  // of all lines so far
// Those from that number on, but for what has been forgotten.
std::vector<Text> Since(int count);

}  // namespace Diary

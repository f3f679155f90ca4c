// Diary: the last that was asked of the game, and what it answered, for who looks into a failure.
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

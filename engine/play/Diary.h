// Diary: the last that was asked of the game, and what it answered, for who looks into a failure.
#pragma once

#include "engine/base/Text.h"

namespace Diary {

void Note(const Text& line);
Text Read();  // a line for each, the latest last

}  // namespace Diary

// Beside: lays two builds side by side, in a folder of a script. The first one to play it leaves a small
// picture of the screen there after each line. The other one keeps the whole screen where it looks otherwise,
// and lists in "differences" after which line, and what lies there. The first one, playing once more, adds
// its own.
#pragma once

#include "engine/base/Text.h"

namespace Beside {

void Begin(const Text& folder);
void Look(const Text& line);  // has been played

}  // namespace Beside

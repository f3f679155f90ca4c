// Blinks: what is there, stands at another place, says something else or looks otherwise for one frame only,
// as when it is drawn before it is filled. A player sees a flicker; nobody finds it in a picture.
#pragma once

#include "engine/play/Judge.h"

namespace Blinks {

void Begin();  // looks at each frame from here on

// What was found since it was asked last, each place once. The line of a script has been played since.
std::vector<Judge::Finding> Take(const Text& line);

}  // namespace Blinks

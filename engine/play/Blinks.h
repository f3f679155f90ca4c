// Blinks: what is there, stands at another place, says something else or looks otherwise for one frame only,
// as when it is drawn before it is filled, or after it was told to go. A player sees it as a flicker.
#pragma once

#include "engine/play/Judge.h"

namespace Blinks {

void Begin();                        // looks at each frame from here on
std::vector<Judge::Finding> Take();  // what it has found since it was asked last, each place once

}  // namespace Blinks

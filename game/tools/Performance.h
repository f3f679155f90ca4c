// Rates the device by what it is made of, for the first graphics settings: the more, the stronger.
#pragma once

#include "engine/base/Text.h"

namespace Performance {

int getRank();  // as it was when it was first asked for
int estimateRank();
int estimateRankForRenderer(Text renderer);  // the graphics alone, by its name; 0 for an unknown one
Text getRankInString();                      // for developers: what the rank comes from

}  // namespace Performance

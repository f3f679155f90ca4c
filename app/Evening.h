// Evening: the same end for every script that is recorded, since much of what one did shows later. The player
// spends some minutes in town and sees the new day, what he had looked at, and what the day has counted.
#pragma once

#include "engine/base/Text.h"

namespace Evening {

void Prepare();                  // before the script: notes where it leads
void Visit(const Text& system);  // by its name, "Farm"; an error when there is none

}  // namespace Evening

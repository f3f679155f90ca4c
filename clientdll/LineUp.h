// Where the player's heroes stand, in a line-up for each mode (EArmyForm): slots 1 to 3 in front, 11 to 13
// behind.
#pragma once

#include "clientdll/Heroes.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/LineUp.inc"

List<Ref<Post>> PostsOf(Game& game, int lineUp);

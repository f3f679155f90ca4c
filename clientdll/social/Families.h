// The player's own family, for everything that is done in its hall.
#pragma once

#include "clientdll/Game.h"

#include "engine/base/RecordStructs.h"

#include "clientdll/social/Families.inc"

inline Ref<Household> HomeOf(Game& game) {
  return game.Of<Household>();
}
int OpeningLevelOf(int build);  // of a building (Family_Build_Def), as a level of the family; 0: never

// WayBackToHall: whoever opens something from a page of the family's hall finds that page again afterwards,
// unless he went on elsewhere.
#pragma once

#include "game/family/hall/FamilyTypes.h"

namespace WayBackToHall {

void Keep(FalimyChamberFuncType page);
void Forget();

}  // namespace WayBackToHall

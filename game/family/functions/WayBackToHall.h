// WayBackToHall: whoever opens something from a page of the family's hall finds that page again afterwards,
// unless he went on elsewhere. A system that he went to is left by itself; a window over the town says when it
// is closed, and who is refused something says so as well:
//
//   WayBackToHall::Keep(FalimyChamberFuncType::GiftInfo);
//   ...
//   WayBackToHall::Take();
#pragma once

#include "game/family/hall/FamilyTypes.h"

namespace WayBackToHall {

void Keep(FalimyChamberFuncType page);
void Take();  // as soon as the town is free; nothing without a page
void Forget();

}  // namespace WayBackToHall

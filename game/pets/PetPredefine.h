// Fixed words and names of the pets' screens.
#pragma once

#include "game/ui/Say.h"

namespace PetPredefine {

constexpr int defaultPetSid = 2001;  // its icon, grey, fills an empty slot
constexpr const char* petEquipPlusSpriteName = "buttonadd1";
inline Text GetPetEquipInfo() {
  return Lang(2026);
}
// With a place for the hero's level that opens the slot.
inline Text GetPetEquipLimit() {
  return Lang(2027);
}

}  // namespace PetPredefine

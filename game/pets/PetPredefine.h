// Fixed words and names of the pets' screens.
#pragma once

#include "game/config/TI18N.h"

namespace PetPredefine {

constexpr int defaultPetSid = 2001;  // its icon, grey, fills an empty slot
constexpr const char* petEquipPlusSpriteName = "buttonadd1";
inline Text GetPetEquipInfo() {
  return TI18N::GetLang(2026);
}
// With a place for the hero's level that opens the slot.
inline Text GetPetEquipLimit() {
  return TI18N::GetLang(2027);
}

}  // namespace PetPredefine

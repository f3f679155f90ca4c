// PetPredefine: fixed words and names of the pets' screens.
#pragma once

#include "abi/KnownRows.h"
#include "game/pets/keeping/PetChildSysType.h"
#include "game/ui/Say.h"

namespace PetPredefine {

constexpr const char *colorRed = "[ff3a68]", *colorGreen = "[5aff7d]", *colorYellow = "[ffe957]",
                     *colorDesc = "[85d8ff]";

constexpr int defaultPetSid = GameClient::firstPet;  // its icon, grey, fills an empty slot
constexpr const char* petEquipPlusSpriteName = "buttonadd1";
inline Text GetPetEquipInfo() {
  return Lang(2026);  // "Choose"
}
inline Text GetPetEquipLimit(int heroLevel) {  // which opens the slot
  return Lang(2027, {heroLevel});              // "Opens at the hero's Lv.{0}"
}

// Badges; "" for what has none.
inline Text SexSprite(int sex) {
  return sex == 1 ? "career5" : sex == 2 ? "career4" : "";
}
inline Text ElementSprite(int element) {
  return element == 1 ? "career6" : element == 2 ? "career8" : element == 3 ? "career7" : "";
}

inline Text AwakenRank(int rank) {
  return Str(rank, Lang(2016));  // "awaken rank: stands behind the number (3覚) and before it..."
}
// The hint under the button of a page, with a place for the rank that makes the pet human; and its caption.
inline Text CommonUpTips(PetChildSysType type) {
  switch (type) {
    case PetChildSysType::InfoStarUp:
      return Str(colorYellow, Lang(2019), colorDesc, Lang(2020));  // "More stars", "make it much stronger"
    case PetChildSysType::InfoAwakening:
      // "Awakened to", "rank {0}", "it can take human form"
      return Str(colorDesc, Lang(2021), colorYellow, Lang(2022), colorDesc, Lang(2023));
    default:
      return "";
  }
}
inline Text CommonUpBtnName(PetChildSysType type) {
  return type == PetChildSysType::InfoStarUp      ? Lang(2024)  // "Add a star"
         : type == PetChildSysType::InfoAwakening ? Lang(2025)  // "Awaken"
                                                  : Text("");
}

}  // namespace PetPredefine

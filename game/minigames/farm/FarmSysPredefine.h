// Texts of the farm by what they are about, as numbers of the language table.
#pragma once

#include "game/minigames/farm/FarmRecords.h"

namespace FarmSysPredefine {

constexpr int StealRecords = 1136, FertilizeRecords = 1137;  // lines of the logs
constexpr int StealRecordTitle = 1138, FertilizeRecordTitle = 1139, WishingRecordTitle = 1140;

// The title of what a touch on a plot leads to; 0 for none.
inline int BtnText(FarmLandData::LandActionType action) {
  using enum FarmLandData::LandActionType;
  return action == Seed ? 1133 : action == Grow ? 1134 : action == Reward ? 1135 : 0;
}

// The key of its help; "" for none.
inline Text SceneTips(FarmSceneType place) {
  constexpr const char* keys[] = {"", "farm", "wishingtree", "fishing", "poundsys"};
  return keys[ToInt(place)];
}

}  // namespace FarmSysPredefine

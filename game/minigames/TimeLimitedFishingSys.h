// The fishing that is open for a time.
#pragma once

#include "game/core/UnbuiltSys.h"

// Names the states of the timed fishing and ties its system to ESubSys::TimeLimitFishing, with
// both queries answered through NotBuilt.
enum class ETimeLimitFishingState { eClose = 0, eRunning = 1, eDayEnd = 2 };

class TimeLimitedFishingSys : public UnbuiltSys {
 public:
  TimeLimitedFishingSys() : UnbuiltSys(ESubSys::TimeLimitFishing) {}
  static bool CheckOpen() { return NotBuilt("TimeLimitedFishingSys::CheckOpen"); }
  static ETimeLimitFishingState GetTimeLimitFishingState() {
    // What NotBuilt returns has to convert to this enum as well as to bool.
    return NotBuilt("TimeLimitedFishingSys::GetTimeLimitFishingState");
  }
};

// The fishing that is open for a time.
#pragma once

#include "game/core/UnbuiltSys.h"

class TimeLimitedFishingSys : public UnbuiltSys {
 public:
  TimeLimitedFishingSys() : UnbuiltSys(ESubSys::TimeLimitFishing) {}
};

// The activity stages.
#pragma once

#include "game/core/UnbuiltSys.h"

class ActivitySceneSys : public UnbuiltSys {
 public:
  ActivitySceneSys() : UnbuiltSys(ESubSys::ActivityScene) {}
};

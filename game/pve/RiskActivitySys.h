// The risk activity.
#pragma once

#include "game/core/UnbuiltSys.h"

// Registers the risk activity under its subsystem id, adding nothing else.
class RiskActivitySys : public UnbuiltSys {
 public:
  RiskActivitySys() : UnbuiltSys(ESubSys::RiskActivity) {}
};

// Live duels.
#pragma once

#include "game/core/UnbuiltSys.h"

namespace PVPNew {
class PVPSys : public UnbuiltSys {
 public:
  PVPSys() : UnbuiltSys(ESubSys::PVPSystem) {}
};
}  // namespace PVPNew

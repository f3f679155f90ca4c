// The kinds of live duels.
#pragma once

#include "engine/base/Enum.h"

namespace PVPNew {

ENUM(EPVPSysType, std::uint8_t, HuLao = 0, FeastTheArmy = 1, TopGenerals = 2, None = 255)

}  // namespace PVPNew

// What the war souls need.
#pragma once

#include "engine/base/Map.h"

namespace SoulDataHelp {

// Red dots by soul and by activation, and whether there is any.
inline void GetRedPointState(Map<int, bool>& /*souls*/, Map<int, bool>& /*actives*/, bool& isRed) {
  isRed = NotBuilt("SoulDataHelp::GetRedPointState");
}

}  // namespace SoulDataHelp

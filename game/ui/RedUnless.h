// RedUnless: a price, an amount or a condition, red while the player lacks something for it.
//
//   Widgets::SetText(row, "Label_Cost", RedUnless(owned >= cost, cost));
#pragma once

#include "engine/base/Text.h"

template <class... Parts>
Text RedUnless(bool isEnough, const Parts&... parts) {
  return isEnough ? Str(parts...) : Str("[ff9a80]", parts..., "[-]");
}

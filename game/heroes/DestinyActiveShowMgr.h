// Presents destiny links that have become active with a new hero.
#pragma once

#include "engine/base/Callback.h"

namespace DestinyActiveShowMgr {

inline void Show(Callback<> closed) {
  NotBuilt("DestinyActiveShowMgr::Show");
  closed();
}

}  // namespace DestinyActiveShowMgr

// Presents a pet that the player has just got.
#pragma once

#include "engine/base/Callback.h"

namespace PetShowDialogMgr {

inline void ShowBySid(int /*petSid*/, Callback<> closed) {
  NotBuilt("PetShowDialogMgr::ShowBySid");
  closed();
}

}  // namespace PetShowDialogMgr

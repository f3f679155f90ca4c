// The window that turns diamonds into coins, a few times a day.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

class BuyCoinDialogSys : public Shared {
 public:
  void ShowBuyCoinDialog() { StillToCome("BuyCoinDialogSys::ShowBuyCoinDialog"); }
  void CloseBuyCoinSys() { NotBuilt("BuyCoinDialogSys::CloseBuyCoinSys"); }
};

// The lottery that dungeon points pay for.
#pragma once

#include "engine/base/Ref.h"
#include "game/core/StillToCome.h"

// Gives access to one shared lottery window, made at the first GetInstance and held for the rest
// of the run, even after Destroy.
class PointLotteryDialog : public Shared {
 public:
  static Ref<PointLotteryDialog> GetInstance() {
    static auto* instance = new Ref<PointLotteryDialog>(New<PointLotteryDialog>());
    return *instance;
  }
  void Show() { StillToCome("PointLotteryDialog::Show"); }
  void Destroy() { NotBuilt("PointLotteryDialog::Destroy"); }
};

// Lucky days.
#pragma once

#include "engine/base/Ref.h"

// Gives all callers the same object, which the first call of Instance builds and nothing here
// releases.
class LuckyDayDialog : public Shared {
 public:
  static Ref<LuckyDayDialog> Instance() {
    static auto* instance = new Ref<LuckyDayDialog>(New<LuckyDayDialog>());
    return *instance;
  }
  void SendRequestLuckStatusCmd() { NotBuilt("LuckyDayDialog::SendRequestLuckStatusCmd"); }
};

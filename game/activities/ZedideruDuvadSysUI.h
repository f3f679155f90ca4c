// An offer with a countdown.
#pragma once

#include "engine/base/Ref.h"

class ZedideruDuvadSysUI : public Shared {
 public:
  static Ref<ZedideruDuvadSysUI> GetInstance() {
    static auto* instance = new Ref<ZedideruDuvadSysUI>(New<ZedideruDuvadSysUI>());
    return *instance;
  }
  void UpdateTime() { NotBuilt("ZedideruDuvadSysUI::UpdateTime"); }
};

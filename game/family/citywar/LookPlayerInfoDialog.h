// The line-up that another player set for a town.
#pragma once

#include "abi/Types.h"
#include "game/ui/UIBase.h"

class LookPlayerInfoDialog : public Shared {
 public:
  void RefreshUIByData(const Ref<PFamWarLineup>& /*lineUpInfo*/) {
    NotBuilt("LookPlayerInfoDialog::RefreshUIByData");
  }
};

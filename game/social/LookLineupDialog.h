// Another player's line-up, and its heroes.
#pragma once

#include "game/core/StillToCome.h"
#include "game/ui/NormalCardHeadUI.h"

class LookLineupDialog : public Shared {
 public:
  void SetDpid(std::int64_t /*p_id*/) { StillToCome("LookLineupDialog::SetDpid"); }
  void ShowCardTips(Ref<NormalCardHeadData> /*data*/, std::int64_t /*p_id*/, std::uint8_t /*type*/) {
    StillToCome("LookLineupDialog::ShowCardTips");
  }
  void HideUI() {}
};

// The window for the player's new level.
#pragma once

#include "engine/base/Callback.h"

struct LeadLevelUpDialogData {
  int PreLeadLevel = 0, CurLeadLevel = 0;
  int PrePower = 0, CurPower = 0;
  int PreHeroMaxLevel = 0, CurHeroMaxLevel = 0;
  int PreHpMax = 0, CurHpMax = 0;
};

namespace LeadLevelUpDialog {

inline void ShowLeadLevelUpDialog(const LeadLevelUpDialogData&, Callback<> closed) {
  NotBuilt("LeadLevelUpDialog::ShowLeadLevelUpDialog");
  closed();
}

}  // namespace LeadLevelUpDialog

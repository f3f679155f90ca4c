// The window for the player's new level: what has grown, and up to three things that it opens.
#pragma once

#include <optional>

#include "engine/base/Callback.h"

struct LeadLevelUpDialogData {
  int PreLeadLevel = 0, CurLeadLevel = 0;
  int PrePower = 0, CurPower = 0;
  int PreHeroMaxLevel = 0, CurHeroMaxLevel = 0;
  int PreHpMax = 0, CurHpMax = 0;
};

namespace LeadLevelUpDialog {

// In place of one that is shown. It stays for 2 seconds at least; closed is called when the player has closed
// it.
void ShowLeadLevelUpDialog(const LeadLevelUpDialogData& data, Callback<> closed);
// What it tells while it is there, if that ends with this level: a further one belongs to the same rise.
std::optional<LeadLevelUpDialogData> RiseTo(int level);
// While the player looks at what brought the level.
void SetWaiting(bool waits);

}  // namespace LeadLevelUpDialog

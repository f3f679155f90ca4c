// Presents a hero that the player has just got.
#pragma once

#include "engine/base/Callback.h"

struct GameCard;

namespace CardShowDialog {

// With so many fragments, when it came as those; calls back when it is hidden.
inline void Show(const Ref<GameCard>&, int /*fragments*/, Callback<> hidden) {
  NotBuilt("CardShowDialog::Show");
  hidden();
}

}  // namespace CardShowDialog

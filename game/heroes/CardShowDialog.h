// Presents a hero that the player has just got.
#pragma once

#include "engine/base/Callback.h"

struct GameCard;

class CardShowDialog : public Shared {
 public:
  static Ref<CardShowDialog> GetInstance() {
    static auto* instance = new Ref<CardShowDialog>(New<CardShowDialog>());
    return *instance;
  }
  // With so many fragments, when it came as those; with its first stars, or those it has now. Calls back when
  // it is hidden.
  void Show(Ref<GameCard>, Callback<> hideCall, int /*debrisCount*/, bool /*showInitStar*/) {
    NotBuilt("CardShowDialog::Show");
    hideCall();
  }
  void HideDialog() { NotBuilt("CardShowDialog::HideDialog"); }
  void DestroyDialog() { NotBuilt("CardShowDialog::DestroyDialog"); }
};

// The screen of the fish pond.
#pragma once

#include "game/minigames/fishing/FishingScreen.h"

struct FishingData;

// Where the player gets a rod.
class SelectedRodPanel : public UIBase {
 public:
  using UIBase::UIBase;
  void SetData(const FishingData& data);
  void SetSelectSpriteType(bool show);
};

class FishingSysUI : public FishingScreen {
 public:
  FishingSysUI(ButtonCall call, Callback<bool> pulled);
  void SetData(const FishingData& data);
  // Only draws the tick; the choice itself is kept in FishingSys.
  void SetSelectShow(bool show) { m_rods->SetSelectSpriteType(show); }
  // Leaves a shown result alone, so going back to the choice also takes resetSys.
  void ShowSelectRodPanel(bool show) { m_rods->Enable(show); }
  void resetSys() { HideResult(); }
  void fashingOver(bool isWin, int fish) { ShowResult(isWin, fish); }

 private:
  // The base leaves this open because each screen has its own parts to show.
  void ShowOutcome(bool isWin) override;

  Ref<SelectedRodPanel> m_rods;
};

// What the rebirth's screen asks of it.
#pragma once

class IRebornSystem {
 public:
  virtual ~IRebornSystem() = default;
  virtual void OnBackToLastSys() = 0;  // to the hero from whom the player came
  virtual void OpenSelectSys(int cardID) = 0;
  virtual void ChangeToPreviewForActivedCard(int cardID) = 0;
};

// Asks about a price or a reward.
#pragma once

#include "engine/scene/GameObject.h"

class UITextDialogPanel : public Shared {
 public:
  void Show(int /*type*/, Text /*content*/, Text /*number*/, Callback<> /*right*/, Callback<> /*left*/) {
    NotBuilt("UITextDialogPanel::Show");
  }
  void Hide() { NotBuilt("UITextDialogPanel::Hide"); }
};

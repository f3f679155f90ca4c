// PlayerStarPropertyItem: a property with what is gained of it.
#pragma once

#include "game/ui/UIBase.h"

class PlayerStarPropertyItem : public UIBase {
 public:
  using UIBase::UIBase;
  void Refresh(const Text& icon, const Text& name, double value);  // with two decimals
  // As it is; with a "+" where it is gained, and grey if it isn't yet.
  void RefreshWithoutDecimal(const Text& icon, const Text& name, double value);
  void RefreshWithoutDecimal(const Text& icon, const Text& name, double value, bool setGray);

 private:
  void Show(const Text& icon, const Text& name, const Text& value);
};

// Buys the heroes their health back.
#pragma once

#include "game/ui/UIBase.h"

class FamilyWarFightingMgr;

class FamilyWarRebornPanelUI : public UIBase {
 public:
  FamilyWarRebornPanelUI(Ref<GameObject> root, Ref<FamilyWarFightingMgr> callback);
  void SetContent(const Text& text);
  void SetMoneyCost(int price);
};

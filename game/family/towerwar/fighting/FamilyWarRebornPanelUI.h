// Buys the heroes their health back.
#pragma once

#include "game/ui/UIBase.h"

class IFamilyWarRebornPanelCallback {
 public:
  virtual ~IFamilyWarRebornPanelCallback() = default;
  virtual void OnCloseReborn() = 0;
  virtual void OnConfirmReborn() = 0;
};

class FamilyWarRebornPanelUI : public UIBase {
 public:
  FamilyWarRebornPanelUI(Ref<GameObject> root, Ref<IFamilyWarRebornPanelCallback> callback);
  void SetContent(const Text& text);
  void SetMoneyCost(int price);
  void SetBtnEnable(bool enable);  // it can be touched all the same
};

// Where a debate begins: how many are left today, and the rules.
#pragma once

#include "engine/base/Callback.h"
#include "game/ui/UIBase.h"

class UiSwearingDescription;

class UISwearingPKStartPanelScript : public UIBase {
 public:
  UISwearingPKStartPanelScript(Callback<> start, Callback<> leave);
  void setInfo(int allowed);
  void Destroy() override;

 private:
  void ShowRules();

  Ref<UiSwearingDescription> m_descriptionPanel;  // once it was opened
};

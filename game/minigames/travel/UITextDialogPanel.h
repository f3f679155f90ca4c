// Asks about a price: its owner hides it when it has heard an answer.
#pragma once

#include "engine/base/Callback.h"
#include "game/ui/UIBase.h"

class UITextDialogPanel : public UIBase {
 public:
  UITextDialogPanel();  // hidden
  // The icon is that of a cost (ECostType).
  void Show(int type, Text content, Text number, Callback<> right, Callback<> left);
  void Hide() { Enable(false); }

 private:
  Callback<> m_defineCB, m_quitCB;
};

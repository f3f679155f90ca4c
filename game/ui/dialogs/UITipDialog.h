// UITipDialog: a second shared question, beside the text dialog, for purchases with a "don't ask again"
// toggle. Each click on the toggle is reported; who asked keeps its value.
#pragma once

#include "game/ui/dialogs/ButtonDialog.h"

class UITipDialog : public ButtonDialog {
 public:
  UITipDialog(Ref<GameObject> parent, DialogReport report, bool customizeContent, bool manuallyClose);

  void SetContentByType(Text content, TextDialogType type) override;
  void ReverseBtn(bool reverse);

 private:
  void OnToggleClick(Ref<GameObject> toggle);

  DialogReport m_report;
};

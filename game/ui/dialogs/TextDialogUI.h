// TextDialogUI: the shared question to the player: a text with one button or two, an optional toggle, a
// bottom line, and bodies of their own for the purchases of stamina, shops, fishing and recharge.
// PublicDialogSys owns the one.
#pragma once

#include "game/ui/dialogs/ButtonDialog.h"

class Atlas;
class Toggle;

class TextDialogUI : public ButtonDialog {
 public:
  TextDialogUI(Ref<GameObject> parent, DialogReport report, bool customizeContent);

  void SetContent(Text content, TextDialogType type) override;
  // New figures for the question on the screen; another one isn't disturbed.
  void SetContentByType(Text content, TextDialogType type) override;
  void SetCenterString(Text text);
  void ReverseBtn(bool reverse);
  void SetBottomContent(Text text);
  void ShowToggle(bool showToggle);  // and switches it off
  bool GetToggleValue() const;
  void SetTextAtls(Ref<Atlas> atlas);  // of the cost's icon

 private:
  Ref<Label> m_bottomLabel;
  Ref<Toggle> m_toggle;
};

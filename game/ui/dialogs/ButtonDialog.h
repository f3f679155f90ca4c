// What the text dialog and the tip dialog share: a template with the buttons "Btn_Left", "Btn_Right",
// "Btn_Center", "Btn_Close" and the background "Btn_CloseBg", of which each click is reported; bodies, of
// which one is shown; and a panel whose depth each request sets. The dialog never hides itself on a click.
#pragma once

#include "engine/base/Callback.h"
#include "engine/scene/GameObject.h"
#include "engine/ui/Label.h"
#include "game/ui/dialogs/DialogTypes.h"

class ButtonDialog : public Shared {
 public:
  virtual void SetContent(Text content, TextDialogType type);
  virtual void SetContentByType(Text content, TextDialogType type) = 0;
  void SetTwoBtnName(Text left, Text right);
  void TakeEnter(bool takes);  // whether a key can say yes
  void SetDeapth(int depth);
  void HideUI();
  void Destroy();
  bool IsShown() const { return m_dialogGO && m_dialogGO->IsActive(); }
  Ref<GameObject> GetRoot() const { return m_dialogGO; }

  bool ManuallyClose = false;  // other dialogs leave it open, and so do its clicks
  bool BgCloseEnable = true;   // a click on the background closes it

 protected:
  using EDialogType = ::EDialogType;  // not that of a story's steps

  ButtonDialog(EDialogType type, Text path, Ref<GameObject> parent, DialogReport report, List<Text> bodies);

  // Yes lies at the right and leads on, also where it is the left button that says it.
  void PlaceButtons(bool leftSaysYes);
  // The texts of a body, one for each "|"; none and a line in the log when there are not so many.
  List<Text> SplitContent(Text content, int count);
  void ShowBody(Text name);
  void SetLabel(Text body, Text label, Text text);

  Ref<GameObject> m_dialogGO;
  TextDialogType m_shown = TextDialogType::OneBtn;
  Ref<Label> m_leftBtnLabel, m_rightBtnLabel, m_centerBtnLabel;

 private:
  void OnBtnClick(Ref<GameObject> button);

  EDialogType m_type;
  DialogReport m_dialogEventCall;
  List<Text> m_bodies;
  Ref<GameObject> m_leftBtn, m_rightBtn, m_centerBtn;
  bool m_leftSaysYes = false;
};

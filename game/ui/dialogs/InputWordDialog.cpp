/*
 * Opens a window with a text field and passes what was typed to a callback. Show builds the window
 * if there is none, stores the callback and fills the labels; OK reads the field, destroys the
 * window and then calls back.
 */
#include "game/ui/dialogs/InputWordDialog.h"

#include "engine/ui/TextInput.h"
#include "game/core/VornCore.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

void InputWordDialog::Init() {
  if (m_dialogGO) return;
  m_dialogGO = PubMethod::OnScreen("PublicDialog/InputWordDialog");
  AddBtnMsg(m_dialogGO, "Sprite_BlackBg", {this, &InputWordDialog::OnClose});
  AddBtnMsg(m_dialogGO, "Btn_Close", {this, &InputWordDialog::OnClose});
  AddBtnMsg(m_dialogGO, "Button_Center", {this, &InputWordDialog::OnOk});
}

void InputWordDialog::Show(Callback<Text> callBack, Text title, Text tips, Text defaultStr) {
  Init();
  m_callBack = callBack;
  if (!m_dialogGO) return;
  Widgets::SetText(m_dialogGO, "Label_Title", title);
  Widgets::SetText(m_dialogGO, "Label_Tips", tips);
  GetComponentByName<TextInput>(m_dialogGO, "Input_Content")->SetValue(defaultStr);
}

void InputWordDialog::OnOk(Ref<GameObject>) {
  // Text and callback are taken into locals first: the field goes with the window, and a callback
  // that calls Show again replaces m_callBack. Destroying before the call keeps such a new window
  // alive.
  Text typed = GetComponentByName<TextInput>(m_dialogGO, "Input_Content")->GetValue();
  auto callBack = m_callBack;
  Destroy();
  callBack(typed);
}

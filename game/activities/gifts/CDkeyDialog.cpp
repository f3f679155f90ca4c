/*
 * Works the gift code box of the screen that opens it, and hands the code to CDKeyMgr.
 */
#include "game/activities/gifts/CDkeyDialog.h"

#include "engine/ui/TextInput.h"
#include "game/activities/gifts/CDKeyMgr.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"

using namespace VNCommonFunc;

void CDkeyDialog::Open(Ref<GameObject> dialog) {
  m_dialog = dialog;
  // The buttons are bound once. Whoever passes another object has to reset m_isInit first, or its
  // buttons stay unbound.
  if (!m_isInit) Init();
  Show(true);
}

void CDkeyDialog::Init() {
  if (!m_dialog) return;
  AddBtnMsg(m_dialog, "Btn_CloseBg", {this, [this](Ref<GameObject>) { Show(false); }});
  AddBtnMsg(m_dialog, "btn_submit", {this, [this](Ref<GameObject>) { Submit(); }});
  m_isInit = true;
}

void CDkeyDialog::Show(bool isShown) {
  if (m_dialog) m_dialog->SetActive(isShown);
}

void CDkeyDialog::Submit() {
  // Blanks go first, so an input of spaces alone counts as empty.
  Text code = RemoveBlankChar(GetComponentByName<TextInput>(m_dialog, "Input")->GetValue());
  code.IsEmpty() ? Toast(10583) : CDKeyMgr::GotoExchange(code);  // "Please enter a gift code"
}

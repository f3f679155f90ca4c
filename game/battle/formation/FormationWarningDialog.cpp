/*
 * Shows a warning text in a dialog that is created when none is held and otherwise only gets the
 * new text; both buttons do the same and destroy it.
 */
#include "game/battle/formation/FormationWarningDialog.h"

#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

void FormationWarningDialog::Show(Text warning) {
  if (!m_dialogGO) Init();
  Widgets::SetText(m_dialogGO, "Label_Letter", warning);
}

void FormationWarningDialog::Init() {
  m_dialogGO = PubMethod::OnScreen("FormationWarningDialog/FormationWarningDialog");
  for (const char* button : {"Button_Fight", "Button_Close"}) {
    VNCommonFunc::AddBtnMsg(m_dialogGO, button, {this, [this] { Destroy(); }});
  }
}

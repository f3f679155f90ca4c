/*
 * A dialog that runs the callback of the latest Show on submit and stays open, whereas the other
 * two buttons close it.
 */
#include "game/family/citywar/BigWarConfirmDialog.h"

#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

BigWarConfirmDialog::BigWarConfirmDialog(Text path) : UIBase(path) {
  auto bind = [this](const char* name, auto press) {
    VNCommonFunc::AddBtnMsg(m_root, name, {this, [press] { press(); }});
  };
  bind("Button_Submit", [this] {
    if (m_confirmCallback) m_confirmCallback();
  });
  for (const char* no : {"Button_Cancel", "Btn_Close"}) bind(no, [this] { Enable(false); });
}

void BigWarConfirmDialog::Show(Text title, Text tips, Callback<> callback) {
  Widgets::SetText(m_root, "Label_Title", title);
  Widgets::SetText(m_root, "Label_Tips", tips);
  m_confirmCallback = callback;
}

void BigWarConfirmDialog::Destroy() {
  // Lets go of the callback, and of whatever it captured, before the window itself goes.
  m_confirmCallback.Clear();
  UIBase::Destroy();
}

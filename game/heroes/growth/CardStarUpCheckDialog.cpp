/*
 * Puts a yes-or-no question between a request and its action. ShowDialog stores the action and
 * writes the cost into the question, and OnConfirm runs the action.
 */
#include "game/heroes/growth/CardStarUpCheckDialog.h"

#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using VNCommonFunc::AddBtnMsg;

CardStarUpCheckDialog::CardStarUpCheckDialog(Ref<GameObject> parent)
    : m_dialog(parent->Find("CardStarUpCheckDialog")) {
  if (!m_dialog) return;
  AddBtnMsg(m_dialog, "Button_Submit", {this, &CardStarUpCheckDialog::OnConfirm});
  // These three just hide the dialog; the stored callback stays unused until the next ShowDialog
  // replaces it.
  for (const char* close : {"Button_Cancel", "Button_Close", "Sprite_CloseBg"}) {
    AddBtnMsg(m_dialog, close, {this, [this] { HideDialog(); }});
  }
  HideDialog();
}

void CardStarUpCheckDialog::ShowDialog(Callback<> callBack, Text cost) {
  if (!m_dialog) return;
  m_callBack = callBack;
  Widgets::SetText(m_dialog, "Label_Content", Lang(341, {cost}));  // "Add a star for {0} coins?"
  m_dialog->SetActive(true);
}

void CardStarUpCheckDialog::HideDialog() {
  Widgets::SetActive(m_dialog, false);
}

void CardStarUpCheckDialog::OnConfirm(Ref<GameObject>) {
  // Hidden before the callback runs, so that a callback which asks again isn't closed straight
  // away.
  HideDialog();
  auto callBack = m_callBack;
  callBack();
}

/*
 * Asks the player to agree to a price in diamonds and runs a stored action on yes. For turns a
 * list of prices into a window that can be opened later; opening it goes through Refresh of the
 * single dialog to the view, which fills the label and keeps the action. Hiding the view drops the
 * action, so one answer is used at most once.
 */
#include "game/ui/dialogs/CostMoneyDialog.h"

#include "abi/ItemEnums.h"
#include "engine/base/Format.h"
#include "engine/ui/Label.h"
#include "game/core/VornCore.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;
using namespace VNCommonFunc;

CostMoneyDialogUI::CostMoneyDialogUI(Ref<GameObject> parent)
    : m_dialog(PubMethod::GetInstanceGObyPath("PublicDialog/CostMoneyDialog", parent)) {
  AddBtnMsg(m_dialog, "Btn_Left", {this, &CostMoneyDialogUI::OnConfirm});
  AddBtnMsg(m_dialog, "Btn_Right", {this, &CostMoneyDialogUI::OnCancel});
  AddBtnMsg(m_dialog, "Btn_Close", {this, &CostMoneyDialogUI::OnCancel});
}

void CostMoneyDialogUI::Refresh(Text text, int cost, Callback<> action) {
  // Show clears m_btnAction, so the new action has to be stored after it.
  Show(true);
  Widgets::SetText(m_dialog, "Label_Content", Format(text, cost));
  m_btnAction = action;
}

void CostMoneyDialogUI::Show(bool show) {
  m_btnAction.Clear();
  if (m_dialog) m_dialog->SetActive(show);
}

void CostMoneyDialogUI::OnConfirm(Ref<GameObject>) {
  // A copy, because Show(false) empties the member before the action runs. With no action stored
  // the dialog stays as it is.
  auto action = m_btnAction;
  if (!action) return;
  Show(false);  // first: the action may ask again
  action();
}

CostMoneyDialog::CostMoneyDialog()
    : m_dialogUi(New<CostMoneyDialogUI>(VornCore::GetInstance()->GetUICameraGO())) {
  m_dialogUi->Show(false);
}

Question::Window CostMoneyDialog::For(CostMoneyType type, const Terms& terms, Text more) {
  constexpr int alsoTakes = 10838;
  int diamonds = 0;
  for (const Price& price : terms.Prices()) {
    auto info = PubMethod::GetSpecialItemInfo(price.reward);
    // The diamond price fills "{0}" of the main text, so it gets no line of its own below. Without
    // such a price the cost stays 0.
    if (price.cost == ECostType_Money) diamonds = TruncateToInt(price.amount);
    if (info && price.cost != ECostType_Money)
      more = Str(more, "\n", Lang(alsoTakes, {info->Name, price.amount}));
  }
  // Captured by value: the window may be opened long after `terms` and `more` are gone.
  return [=](const Callback<>& yes) { GetInstance()->Refresh(type, diamonds, yes, more); };
}

void CostMoneyDialog::Refresh(CostMoneyType type, int cost, Callback<> action, Text more) {
  constexpr int firstText = 2376;  // in the order of the types
  // The type is added to the first text id, so Rename (5) reads text 2381. Any type outside the
  // range would fetch an unrelated text; it opens nothing, and its action is dropped.
  if (type < CostMoneyType::Coloring || type > CostMoneyType::EquipBreak) return;
  m_dialogUi->Refresh(Str(Lang(firstText + ToInt(type)), more), cost, action);
}

/*
 * Wires the buttons of an existing purchase dialog to the caller's callbacks and writes the given
 * texts, count and cost into it. It keeps no count of its own: after each press the caller works
 * out the new numbers and passes them in through Refresh. Only closing is handled here, by hiding
 * the dialog.
 */
#include "game/ui/dialogs/BuyMultiDialog.h"

#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/Price.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"

using namespace VNCommonFunc;

BuyMultiDialog::BuyMultiDialog(Ref<GameObject> dialog, Callback<int> OnPressAddBuyCount,
                               Callback<> OnReleaseAddBuyCount, Callback<> BuyConfirm)
    : m_dialog(dialog) {
  auto on = [&](const char* name, Trigger trigger, auto call) {
    AddBtnMsg(dialog, name, {this, call}, trigger);
  };
  // The lambdas copy the callbacks, because they run long after the constructor's parameters are
  // gone. A press tells the direction as -1 or 1; the release of either button makes the same call
  // without one.
  on("Btn_Reduce", Trigger::OnPress, [=] { OnPressAddBuyCount(-1); });
  on("Btn_Add", Trigger::OnPress, [=] { OnPressAddBuyCount(1); });
  on("Btn_Reduce", Trigger::OnRelease, [=] { OnReleaseAddBuyCount(); });
  on("Btn_Add", Trigger::OnRelease, [=] { OnReleaseAddBuyCount(); });
  // Confirming does not hide the dialog; the caller does that with Show(false).
  on("Btn_Buy", Trigger::OnClick, [=] { BuyConfirm(); });
  for (const char* name : {"Btn_Cancel", "Btn_Close", "Sprite_Black"}) {
    AddBtnMsg(dialog, name, {this, &BuyMultiDialog::OnClose});
  }
}

void BuyMultiDialog::Refresh(Text titleStr, Text tipStr, Text saleNameStr, int count, int cost,
                             GameClient::ECostType costType) {
  auto set = [this](const char* name, Text text) { Widgets::SetText(m_dialog, name, text); };
  set("Label_Title", titleStr);
  set("Label_Tips", tipStr);
  set("Label_SaleName", saleNameStr);
  set("Label_SaleCount", Str(count));
  // The cost is shown as it comes and is not multiplied by count, so the caller passes the total.
  Widgets::SetPrice(m_dialog, "Label_SaleRecieveCount", costType, cost);
  auto icon = GetComponentByName<Sprite>(m_dialog, "Sprite_SaleTotal");
  if (!icon) return;
  auto look = PubMethod::GetIconNameAndAtlas(costType, -1);
  icon->SetAtlas(look.atlas);
  icon->SetSpriteName(look.icon);
}

/*
 * Offers to sell all artware in the bag at once. SaleMoneyItemDialog gathers the stacks and their
 * worth, while SaleMoneyItemDialogUI shows them and reports yes or no. A yes only sends the
 * command; the window stays until the server's event reaches OnSold. The dialog listens for that
 * event just while it is open, from Show to Destroy.
 */
#include "game/items/bag/SaleMoneyItemDialog.h"

#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "game/core/VornCore.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace VNCommonFunc;

// --- The window.

SaleMoneyItemDialogUI::SaleMoneyItemDialogUI(Ref<GameObject> root, Callback<bool> callBack)
    : m_root(root), m_scrollGO(root->Find("RewardsList")), m_callBack(callBack) {
  for (const char* name : {"Button_Close", "Btn_CloseBg"}) {
    // False means closing, true from the sale button means selling.
    AddBtnMsg(m_root, name, {this, [this](Ref<GameObject>) { m_callBack(false); }});
  }
  AddBtnMsg(m_root, "Sprite_BtnSale", {this, [this](Ref<GameObject>) { m_callBack(true); }});
}

void SaleMoneyItemDialogUI::AddRow() {
  auto box = PubMethod::GetInstanceGObyPath("SharePrefab/RewardItemPrefab", m_scrollGO);
  auto item = New<ItemNormalUI>(box);
  ShowTipsWhileHeld(item, m_root);
  m_boxUIList.Add(item);
}

void SaleMoneyItemDialogUI::Show(List<Ref<ItemNormalData>> items, std::int64_t saleCoin) {
  m_root->SetActive(true);
  while (m_boxUIList.Count() < items.Count()) AddRow();
  // Rows are kept between calls: with 5 rows and 3 items the last two are hidden.
  for (int i = 0; i < m_boxUIList.Count(); ++i) {
    if (i < items.Count()) {
      m_boxUIList[i]->Show(items[i]);
    } else {
      m_boxUIList[i]->Hide();
    }
  }
  // Laid out after rows were shown or hidden, and only then is the list scrolled to its start.
  m_scrollGO->Get<Grid>()->Reposition();
  m_scrollGO->Get<ScrollView>()->ResetPosition();
  Widgets::SetText(m_root, "Label_SaleCoin", Str(saleCoin));
}

void SaleMoneyItemDialogUI::Destroy() {
  if (m_root) std::exchange(m_root, nullptr)->Destroy();
}

// --- What it sells.

SaleMoneyItemDialog::SaleMoneyItemDialog() {
  On(ServerEvents::HandleSellArtwareItem, &SaleMoneyItemDialog::OnSold);
  // Subscribed once but deaf until Show, so a sale announced while no window is open brings no
  // toast.
  Hear(false);
}

void SaleMoneyItemDialog::Show() {
  auto items = List<Ref<ItemNormalData>>::New();
  std::int64_t coins = 0;
  for (auto [id, stack] : GameClient::game_client_->item_bag_->items_) {
    const GameClient::SItemData& row = *stack->item_data_->sitem_data_;
    // Other kinds of items are left out of both the list and the sum.
    if (row.sell_type_ != GameClient::ESellType_Artware) continue;
    items.Add(PubMethod::GetItemNormalData(row.item_sid_));
    // Each stack adds its price times its count, in 64 bits: 3 pieces at 200 and 2 at 50 make 700.
    coins += std::int64_t{row.sell_coin_} * stack->count_;
  }
  // With nothing to sell it ends here, before listening or making a window.
  if (!items.Count()) return;
  Hear(true);
  // A window that is still open is filled again rather than made twice.
  if (!m_dialogUI) {
    auto window = PubMethod::OnScreen("SaleMoneyItemDialog/SaleMoneyItemDialog");
    m_dialogUI = New<SaleMoneyItemDialogUI>(window, Callback<bool>{this, &SaleMoneyItemDialog::OnBtnClick});
  }
  m_dialogUI->Show(items, coins);
}

void SaleMoneyItemDialog::OnBtnClick(bool sells) {
  if (!sells) return Destroy();
  // The command names no items and no sum; what was added up in Show is for display only.
  VornCore::HandleGMCmd("sellArtwareItem");
}

void SaleMoneyItemDialog::OnSold() {
  Toast(2945);  // "Sold"
  Destroy();
}

void SaleMoneyItemDialog::Destroy() {
  // The member is emptied before the window is destroyed, so the next Show makes a new one and a
  // second Destroy does no harm.
  if (m_dialogUI) std::exchange(m_dialogUI, nullptr)->Destroy();
  Hear(false);
}

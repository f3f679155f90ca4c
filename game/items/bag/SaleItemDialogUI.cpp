/*
 * Lets the player choose a count of one item and reports it to the dialog's owner. SetData stores
 * the item and its limits and must come before the count is changed, since Refresh and Most read
 * m_saleData. The stepper and the Max and Min buttons change the count in m_saleReturnData, and
 * Refresh writes it out. The same object is then handed over when the player confirms.
 */
#include "game/items/bag/SaleItemDialogUI.h"

#include "engine/ui/Label.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace VNCommonFunc;

SaleItemDialogUI::SaleItemDialogUI(Ref<GameObject> parent, DialogReport dialogEventCall)
    : m_dialogGO(PubMethod::GetInstanceGObyPath("PublicDialog/SaleItemDialog", parent)),
      m_dialogEventCall(dialogEventCall) {
  // Without the window the other members stay empty, which is why SetData, HideUI and GetShow test
  // m_dialogGO.
  if (!m_dialogGO) return;
  m_headInfo = New<ItemNormalUI>(m_dialogGO->Find("HeadInfo"));
  m_stepper = New<CountStepper>(m_dialogGO, 1.f, Callback<int>{this, &SaleItemDialogUI::Change});
  for (const char* name : {"Btn_Close", "Btn_CloseBg", "Btn_Sale"}) {
    AddBtnMsg(m_dialogGO, name, {this, &SaleItemDialogUI::OnBtnClick});
  }
  AddBtnMsg(m_dialogGO, "Btn_Max", {this, &SaleItemDialogUI::OnMax});
  AddBtnMsg(m_dialogGO, "Btn_Min", {this, &SaleItemDialogUI::OnMin});
}

void SaleItemDialogUI::SetData(Ref<SaleItemDialogData> dialogData, int limitCount, bool showCoin,
                               int saleCount, int minCount) {
  if (!m_dialogGO || !dialogData) return;
  m_saleData = dialogData;
  m_limitCount = limitCount;
  m_minCount = minCount;
  m_headInfo->Show(dialogData->ItemNormalData);
  m_saleReturnData->SaleItemId = dialogData->ItemNormalData->ItemId;
  // The starting count is held to the limit: 20 asked for with a limit of 10 starts at 10.
  m_saleReturnData->SaleCount = std::min(saleCount, limitCount);
  for (const char* row : {"SaleInfo", "SaleRecieveInfo"}) m_dialogGO->Find(row)->SetActive(showCoin);
  constexpr int use = 134, sell = 168;
  // Without coins the price rows are hidden and the title speaks of using instead of selling.
  Widgets::SetText(m_dialogGO, "Label_Title", Lang(showCoin ? sell : use));
  m_dialogGO->SetActive(true);
  Widgets::SetText(m_dialogGO, "Label_SalePrice", Str(dialogData->OnePrice));
  Refresh();
}

void SaleItemDialogUI::HideUI() {
  if (!m_dialogGO) return;
  // Stopped before hiding, so a held button does not go on counting in a hidden window.
  m_stepper->Stop();
  m_dialogGO->SetActive(false);
}

void SaleItemDialogUI::Refresh() {
  // Widened before multiplying: 50,000 coins times 50,000 pieces is 2,500,000,000, too much for 32
  // bits.
  std::int64_t total = std::int64_t{m_saleData->OnePrice} * m_saleReturnData->SaleCount;
  Widgets::SetText(m_dialogGO, "Label_SaleRecieveCount", Str(total));
  Widgets::SetText(m_dialogGO, "Label_SaleCount", Str(m_saleReturnData->SaleCount, "/", Most()));
}

void SaleItemDialogUI::Change(int step) {
  int& count = m_saleReturnData->SaleCount;
  // The bound is tested before the step is added. With steps of one and a range of 1 to 5, a step
  // up at 5 or down at 1 leaves the count alone.
  if (step > 0 ? count < Most() : count > m_minCount) count += step;
  Refresh();
}
void SaleItemDialogUI::OnMax(Ref<GameObject>) {
  m_saleReturnData->SaleCount = Most();
  Refresh();
}
void SaleItemDialogUI::OnMin(Ref<GameObject>) {
  m_saleReturnData->SaleCount = 1;
  Refresh();
}

void SaleItemDialogUI::OnBtnClick(Ref<GameObject> button) {
  bool sells = button->Name() == "Btn_Sale";
  // Only the sale button sends the count; closing sends an empty value, by which the receiver
  // knows that nothing was confirmed.
  m_dialogEventCall(::EDialogType::SaleItemDialog,
                    sells ? DialogEventType::CenterBtn : DialogEventType::CloseBtn,
                    sells ? Value(m_saleReturnData) : Value());
}

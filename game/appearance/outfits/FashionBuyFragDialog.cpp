/*
 * Lets the player step a count of fragments between 1 and 100, shows the total price, and hands
 * the count to the buy callback on a click. Show sets the price of one piece and opens the dialog;
 * each step then passes through OnStep and Refresh.
 */
#include "game/appearance/outfits/FashionBuyFragDialog.h"

#include <algorithm>

#include "abi/ItemEnums.h"
#include "game/ui/Price.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using VNCommonFunc::AddBtnMsg;

FashionBuyFragDialog::FashionBuyFragDialog(Ref<GameObject> parent, Callback<int> buy)
    : UIBase("FashionSys/BuyFashionFragDialog", parent),
      m_stepper(New<CountStepper>(m_root, 0.f, Callback<int>{this, &FashionBuyFragDialog::OnStep})) {
  // The count is read at the click, not when the button is set up. The dialog doesn't close itself
  // here.
  AddBtnMsg(m_root, "Btn_Buy", {this, [=, this] { buy(m_count); }});
  for (const char* close : {"Btn_Cancel", "Btn_Close", "Sprite_Black"})
    AddBtnMsg(m_root, close, {this, [this] { Enable(false); }});
}

void FashionBuyFragDialog::Show(int price) {
  m_price = price;
  Enable(true);
  Refresh();
}

void FashionBuyFragDialog::Enable(bool enable) {
  if (!enable) {
    // Stepping must end with the dialog, or a held button could go on changing the count while it
    // is hidden.
    m_stepper->Stop();
    m_count.Forget();
  }
  UIBase::Enable(enable);
}

void FashionBuyFragDialog::Destroy() {
  m_stepper->Stop();
  m_stepper = nullptr;  // it calls back, so each would keep the other
  UIBase::Destroy();
}

void FashionBuyFragDialog::OnStep(int step) {
  constexpr int most = 100;
  // Steps past an end stop there: 98 and a step of 10 give 100, 1 and a step of -1 stay at 1.
  m_count = std::clamp(m_count + step, 1, most);
  Refresh();
}

void FashionBuyFragDialog::Refresh() {
  Widgets::SetText(m_root, "Label_SaleCount", Str(m_count));
  // The count is widened before multiplying: 100 pieces at 30,000,000 make 3,000,000,000, more
  // than a 32-bit int holds.
  Widgets::SetPrice(m_root, "Label_SaleRecieveCount", GameClient::ECostType_Money,
                    std::int64_t{m_count} * m_price);
}

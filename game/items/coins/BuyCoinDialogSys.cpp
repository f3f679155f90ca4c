/*
 * Runs the purchase of coins between the window and the server. Showing the window creates its UI,
 * hides the joypad and ties RefreshAddCoinDialog to the window's root; the buttons come back as
 * events through OnCommenEvent. Buy checks the daily times and the price, then sends a command,
 * and the answer arrives later in OnBought, which refreshes the figures and shows the rewards.
 * m_buyCoinDialogUI is set just while the window is open, and m_boughtSeveral carries the kind of
 * purchase from the command to its answer.
 */
#include "game/items/coins/BuyCoinDialogSys.h"

#include "abi/ActivityEnums.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Math.h"
#include "game/activities/discounts/TimeLimitDiscountMgr.h"
#include "game/core/ChangeSysPara.h"
#include "game/core/Changes.h"
#include "game/core/Chosen.h"
#include "game/core/VornCore.h"
#include "game/items/coins/BuyCoinDialogUI.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/events/CompetitionEvents.h"
#include "game/ui/Say.h"
#include "game/ui/Terms.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/SystemWindowTypes.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Rewards.h"

using namespace GameClient;

namespace {

int Allowed() {
  return getAllBuyCurrencyTime(EVipFuncType_BuyCoinTime);
}
int Used() {
  return getPlayerBuyCurrencyTime(EBuyCurrencyType_Coin);
}
int TimesAtOnce() {
  return TruncateToInt(getGlobalVar("GV_BuyCoinSerialTime"));
}
int Price(bool several) {
  std::uint8_t paidWith = ECostType_Money;
  return getPlayerBuyCurrencyCost(EBuyCurrencyType_Coin, several, 0, paidWith);
}

// A single purchase takes a plain factor on its price and drops the fraction: a price of 25 with a
// factor of 0.5 costs 12. Several at once need the whole record of the discount, since their price
// is worked out from its times as well; without a record the full price holds.
int LoweredPrice(bool several) {
  if (!several) {
    float factor = PubMethod::GetTimeLimtActiveDiscount(ETimeLimitDiscountType_BuyCoin);
    return TruncateToInt(factor * static_cast<float>(Price(false)));
  }
  auto discount = PubMethod::GetTimeLimtActiveDiscountConfigData(ETimeLimitDiscountType_BuyCoin);
  if (!discount) return Price(true);
  std::uint8_t paidWith = ECostType_Money;
  return getPlayerBuyCurrencyCostWithDiscount(EBuyCurrencyType_Coin, true, 0, paidWith, discount->times,
                                              discount->discount);
}

void ShowJoypad(bool shows) {
  VornCore::GetInstance()->GetEventMgr()->SendEvent(New<GameEvent>(EventMainType::Joypad, shows));
}

}  // namespace

BuyCoinDialogSys::BuyCoinDialogSys() {
  // The handler is registered once, here; Hear then goes on and off with the window.
  On(ServerEvents::HandleTrueCoinReward, &BuyCoinDialogSys::OnBought);
  Hear(false);
}

void BuyCoinDialogSys::ShowBuyCoinDialog() {
  ShowJoypad(false);
  // An open window is kept and used again, so showing it twice makes no second one.
  if (!m_buyCoinDialogUI) {
    m_buyCoinDialogUI =
        New<BuyCoinDialogUI>(Callback<EBuyCoinEventType>{this, &BuyCoinDialogSys::OnCommenEvent});
  }
  // Nothing here fills the window directly; that is left to the callback, which is tied to the
  // root.
  Follow(m_buyCoinDialogUI->GetRoot(), {this, &BuyCoinDialogSys::RefreshAddCoinDialog});
  Hear(true);
  auto again = [] { PublicDialogSys::GetInstance()->ShowSysTypeDialog(ESysTypeDialog::MoneyToCoin); };
  Visit::OpensAgain(m_buyCoinDialogUI->GetRoot(), {this, again});
}

void BuyCoinDialogSys::CloseBuyCoinSys() {
  // The member is emptied before the window is destroyed, so a second call finds nothing to
  // destroy and sends no second joypad event. The lines below the block run in either case.
  if (m_buyCoinDialogUI) {
    std::exchange(m_buyCoinDialogUI, nullptr)->DestroyDialog();
    ShowJoypad(true);
  }
  Hear(false);
  PublicDialogSys::GetInstance()->CloseSysTypeDialog(ESysTypeDialog::MoneyToCoin);
}

void BuyCoinDialogSys::RefreshAddCoinDialog() {
  BuyCoinPara para;
  para.m_totalTimes = Allowed();
  para.m_leavedTimes = para.m_totalTimes - Used();
  para.m_hasCoinNum = game_client_->player_->coin_;
  // With 10 times allowed and 10 used, 0 are left and prices are not even asked for; the UI gets
  // the times and the coins in hand alone.
  if (para.m_leavedTimes <= 0) return m_buyCoinDialogUI->ShowNoTimesDialogUI(para);
  para.m_costGoldNum = LoweredPrice(false);
  para.m_gainCoinNum = getAllRewardCoin(1);
  para.m_useMulTimes = TimesAtOnce();
  para.m_costGoldNumMul = LoweredPrice(true);
  para.m_gainCoinNumMul = getAllRewardCoin(para.m_useMulTimes);
  m_buyCoinDialogUI->SetDialogContent(para);
}

void BuyCoinDialogSys::OnCommenEvent(EBuyCoinEventType type) {
  switch (type) {
    case EBuyCoinEventType::ViewBuyCoinVipInfo:
      // The way to the other screen is asked for first, and the window closes after it.
      GoTo(New<ChangeSysPara>(true, ESubSys::ChargeSys, 1));
      return CloseBuyCoinSys();
    case EBuyCoinEventType::BuyCoin:
      return Buy(false);
    case EBuyCoinEventType::BuyCoinMul:
      return Buy(true);
    case EBuyCoinEventType::Close:
      return CloseBuyCoinSys();
    case EBuyCoinEventType::SkipAnimation:
      return m_buyCoinDialogUI->SkipAnimation();
  }
}

void BuyCoinDialogSys::Buy(bool several) {
  auto terms = Terms()
                   .Need(Used() + (several ? TimesAtOnce() : 1) <= Allowed(), Lang(several ? 1608 : 1607))
                   .Take(ECostType_Money, LoweredPrice(several));
  // The answer in OnBought does not tell which kind it belongs to, so it is kept here.
  m_boughtSeveral = several;
  if (terms.TellLack()) return;
  VornCore::HandleGMCmd(Str("buyCoin ", several ? 1 : 0));
}

void BuyCoinDialogSys::OnBought(std::int32_t, List<Ref<BuyCoinReward>> rewards) {
  // The answer may come after the player has closed the window; then there is nothing to draw on.
  if (!m_buyCoinDialogUI) return;
  RefreshAddCoinDialog();  // also above a draw, which keeps back what changes
  m_buyCoinDialogUI->ShowRecords(rewards, m_boughtSeveral);
}

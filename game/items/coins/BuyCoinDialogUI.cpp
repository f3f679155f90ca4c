/*
 * Builds the window for buying coins and fills it in one of two states: with prices while
 * purchases are left, or with a notice once they are used up. Buttons only pass an event to the
 * callback, apart from those that open and close the confirmation, which stay inside the window.
 * After a purchase ShowRecords starts the rolling boxes and adds rows to a list at the bottom. The
 * notice, the list and the rolling dialog are made when first needed and kept until DestroyDialog.
 */
#include "game/items/coins/BuyCoinDialogUI.h"

#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/core/VornCore.h"
#include "game/items/coins/BuyRecordsRollDialog.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

// The keys are the names that CritName returns for the rates 2, 3, 5 and 10, so the two lists
// belong together.
static const Theme::Names looks{{"crit2", "=2倍"}, {"crit3", "=3倍"}, {"crit5", "=5倍"}, {"crit10", "=10倍"}};

BuyCoinDialogUI::BuyCoinDialogUI(Callback<EBuyCoinEventType> callback)
    : m_go(PubMethod::OnScreen("BuyCoinDialog/BuyCoinDialog")), m_callback(callback) {
  Bind(m_go, "Btn_Close_P", EBuyCoinEventType::Close);
  Bind(m_go, "Btn_Left_P", EBuyCoinEventType::BuyCoin);
  Bind(m_go, "Btn_CloseBg", EBuyCoinEventType::SkipAnimation);
  // Several at once cost more, so this button sends no event yet: it opens the confirmation, whose
  // own right button sends BuyCoinMul.
  AddBtnMsg(m_go, "Btn_Right_P", {this, [this](Ref<GameObject>) { m_ConfirmDialogGo->SetActive(true); }});

  m_ConfirmDialogGo = m_go->Find("ConfirmBuyCoin");
  for (const char* name : {"Btn_Left", "Btn_Close"}) {
    // Both ways out just hide the confirmation, which stays ready for the next time.
    AddBtnMsg(m_ConfirmDialogGo, name,
              {this, [this](Ref<GameObject>) { m_ConfirmDialogGo->SetActive(false); }});
  }
  Bind(m_ConfirmDialogGo, "Btn_Right", EBuyCoinEventType::BuyCoinMul);
  m_ConfirmDialogGo->SetActive(false);
}

// The root matters, since the same button name is used under several of them: Btn_Right confirms
// several purchases under ConfirmBuyCoin, but leads to the VIP page under the notice.
void BuyCoinDialogUI::Bind(const Ref<GameObject>& root, const char* button, EBuyCoinEventType event) {
  AddBtnMsg(root, button, {this, [this, event](Ref<GameObject>) { m_callback(event); }});
}
void BuyCoinDialogUI::SetDialogContent(const BuyCoinPara& para) {
  m_go->SetActive(true);
  m_go->Find("HasTimes")->SetActive(true);
  // The notice exists only if the times ran out while this window was open.
  if (m_noTimes) m_noTimes->SetActive(false);
  // "Left today:", "times"
  Widgets::SetText(m_go, "Label_AddCoinInfo",
                   Str(Lang(1618), para.m_leavedTimes, "/", para.m_totalTimes, Lang(1619)));
  Widgets::SetPrice(m_go, "Label_CostGoldNum", GameClient::ECostType_Money, para.m_costGoldNum);
  Widgets::SetText(m_go, "Label_GainCoinNum", Str(para.m_gainCoinNum));
  // "Buy", "times at once?"
  Widgets::SetText(m_go, "Label_UseTime", Str(Lang(1620), para.m_useMulTimes, Lang(1621)));
  Widgets::SetText(m_go, "Label_CoinNum", Str(para.m_gainCoinNumMul));
  Widgets::SetPrice(m_go, "Label_GoldNum", GameClient::ECostType_Money, para.m_costGoldNumMul);
  Widgets::SetText(m_go, "Label_HasCoinNum", Str(para.m_hasCoinNum));
}

// The counterpart of SetDialogContent: it swaps the part with the prices for the notice. Only the
// times and the coins in hand are read from para, as the caller has left the prices at 0.
void BuyCoinDialogUI::ShowNoTimesDialogUI(const BuyCoinPara& para) {
  constexpr int lastLevelWithMore = 14;
  m_go->SetActive(true);
  m_go->Find("HasTimes")->SetActive(false);
  // It may still be open from before, and nothing is left to confirm.
  m_ConfirmDialogGo->SetActive(false);
  // "Left today:", "times"
  Widgets::SetText(m_go, "Label_AddCoinInfo",
                   Str(Lang(1622), para.m_leavedTimes, "/", para.m_totalTimes, Lang(1623)));
  Widgets::SetText(m_go, "Label_HasCoinNum", Str(para.m_hasCoinNum));
  // The buttons are bound together with the creation, so that showing the notice again does not
  // bind them twice.
  if (!m_noTimes) {
    m_noTimes = PubMethod::GetInstanceGObyPath("BuyCoinDialog/BuyCoinNoTimes", m_go);
    Bind(m_noTimes, "Btn_Left", EBuyCoinEventType::Close);
    Bind(m_noTimes, "Btn_Right", EBuyCoinEventType::ViewBuyCoinVipInfo);
  }
  auto player = GameClient::game_client_->player_;
  // Level 14 still gets the hint that a higher one gives more, level 15 does not. Without a player
  // there is no hint either.
  bool canRise = player && player->player_vip_level_ <= lastLevelWithMore;
  // "No purchases left today.", "A higher VIP level gives more."
  Widgets::SetText(m_noTimes, "Label_Content", Str(Lang(1624), canRise ? Lang(1625) : Text("")));
  m_noTimes->SetActive(true);
}

// --- What came of it.

void BuyCoinDialogUI::ShowRecords(Rewards rewards, bool several) {
  m_ConfirmDialogGo->SetActive(false);
  // Made at the first purchase and used for all later ones in this window.
  if (!m_buyRecordsRollDialog) m_buyRecordsRollDialog = New<BuyRecordsRollDialog>(m_go);
  m_buyRecordsRollDialog->ShowRewardRollBox(rewards, !several);
  // This must come before the timer, whose call reaches into m_records, and that is created in
  // here.
  AddToList(rewards);
  // The list scrolls to its end half a second later, when the new rows have been laid out.
  m_timerId =
      TimerHelper::SetTimer({this, [this] { m_records->First<ScrollView>()->ShowLastOne(true); }}, 0.5f);
}

// Rows are added below those of earlier purchases and none is taken away, so the list grows for as
// long as the window is open.
void BuyCoinDialogUI::AddToList(const Rewards& rewards) {
  if (!m_records) m_records = PubMethod::GetInstanceGObyPath("BuyCoinDialog/BuyCoinRecordsOnBottom", m_go);
  m_records->SetActive(true);
  auto grid = GetComponentByName<Grid>(m_records, "Items");
  for (auto reward : rewards) {
    auto row = PubMethod::GetInstanceGObyPath("BuyCoinDialog/BuyRecordItemOnBottom", grid->Owner());
    Widgets::SetText(row, "Label_CostGoldNum", Str(reward->money_cost_));
    Widgets::SetText(row, "Label_GainCoinNum", Str(reward->true_coin_reward_));
    GetComponentByName<Sprite>(row, "Sprite_CritNum")->SetSpriteName(CritName(reward->crit_rate_));
  }
  // Once, after the loop, as the grid has to place all the new rows together.
  grid->Reposition();
}

void BuyCoinDialogUI::SkipAnimation() {
  if (m_buyRecordsRollDialog) m_buyRecordsRollDialog->SkipAnimation();
}

void BuyCoinDialogUI::DestroyDialog() {
  // The rolling dialog hangs under m_go, so it goes first. Both members are emptied on the way,
  // which makes a second call do nothing.
  if (m_buyRecordsRollDialog) std::exchange(m_buyRecordsRollDialog, nullptr)->Destroy();
  if (m_go) std::exchange(m_go, nullptr)->Destroy();
}

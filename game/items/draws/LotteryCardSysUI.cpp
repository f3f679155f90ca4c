/*
 * Shows the prices, rules and panels behind the draw cards and reports button clicks to the
 * callback given at construction. A click travels from the button's name through one table to an
 * event; nothing here acts on that event itself. The constructor looks its panels up once under a
 * single root, and the later methods switch them on or off or rewrite their labels. Two parts may
 * be absent: the soul box panel, which is set from outside, and the reward panel, which is made
 * when first asked for.
 */
#include "game/items/draws/LotteryCardSysUI.h"

#include "abi/ItemEnums.h"
#include "engine/base/Numbers.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/guide/Figures.h"
#include "game/items/soulbox/UISoulBoxPanel.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace VNCommonFunc;

namespace {

// One table serves both ends: the constructor hooks up each name in it, and OnClick looks the
// clicked name up again. A button added here therefore needs no other wiring, but its name has to
// match the object's name exactly. Two names lead to CloseLaw, so the rules close by their button
// or by the mask.
const Map<Text, LotteryCardUIEvent>& ButtonEvents() {
  using enum LotteryCardUIEvent;
  static const Map<Text, LotteryCardUIEvent> m_btnNameToEventDic = {
      {"Button_Back", Back},
      {"Button_Law1", Law1},
      {"Button_Law2", Law2},
      {"Btn_CloseLaw", LotteryCardUIEvent::CloseLaw},
      {"Sprite_Mask", LotteryCardUIEvent::CloseLaw},
      {"Btn_CoinOne", CoinOne},
      {"Btn_CoinTen", CoinTen},
      {"Btn_MoneyOne", MoneyOne},
      {"Btn_MoneyTen", MoneyTen},
      {"Btn_BlueReward", LeftRewardShow},
      {"Btn_CardReward", RightRewardShow},
      {"Btn_RevertToLeftPanel", LotteryCardUIEvent::RevertToLeftPanel},
      {"Btn_RevertToRightPanel", LotteryCardUIEvent::RevertToRightPanel}};
  return m_btnNameToEventDic;
}

}  // namespace

LotteryCardSysUI::LotteryCardSysUI(Ref<GameObject> lotterySysGO, Callback<LotteryCardUIEvent> uiEventCall)
    : m_lotterySysGO(lotterySysGO), m_uiEventCall(uiEventCall) {
  m_panel = m_lotterySysGO->Get<Panel>();
  m_mainPanelGO = m_lotterySysGO->Find("MainPanel");
  m_DianBingPanel = m_lotterySysGO->Find("DianBingPanel");
  m_BaiJiangPanel = m_lotterySysGO->Find("BaiJiangPanel");
  m_lawBox = m_lotterySysGO->Find("LotteryLawBox");
  // The text numbers run against the labels: the first law takes 10056 and the second 10055.
  for (auto [label, text] : {std::pair("Label_Law1", 10056), {"Label_Law2", 10055}})
    Widgets::SetText(m_lawBox, label, WithFigures(Lang(text)));
  // "How often a draw for diamonds brings a hero or fragments"
  Widgets::SetText(m_BaiJiangPanel, "Label_Odds", WithFigures(Lang(10938)));
  // Both discount groups start out hidden; ShowPrice decides about them anew each time prices
  // arrive.
  for (const char* group : {"MoneyOneDiscount", "CoinOneDiscount"}) {
    m_mainPanelGO->Find(group)->SetActive(false);
  }
  for (auto [name, event] : ButtonEvents()) {
    AddBtnMsg(m_lotterySysGO, name, {this, &LotteryCardSysUI::OnClick});
  }
}

void LotteryCardSysUI::OnClick(Ref<GameObject> button) {
  // Names outside the table are dropped without calling back, and the check comes before the
  // lookup for that reason.
  if (ButtonEvents().Contains(button->Name())) m_uiEventCall(ButtonEvents()[button->Name()]);
}

void LotteryCardSysUI::StartTask(const TaskMaker& routine) {
  m_panel->StartTask(routine);
}

// --- Prices.

// With a discount the price before it stands beside. Free draws and coins held of coins needed are no
// numbers.
void LotteryCardSysUI::ShowPrice(const char* name, GameClient::ECostType type, Text price, float discount) {
  auto number = ParseInt32(price);
  // Factors of 0 and 1 both count as no discount. The plain label and the discount group are
  // exclusive: exactly one of them is switched on for each button.
  bool isLower = discount > 0 && discount != 1 && number;
  m_mainPanelGO->Find(Str(name, "Discount"))->SetActive(isLower);
  Text plain = Str("Label_", name, "Cost");
  m_mainPanelGO->Find(plain)->SetActive(!isLower);
  Widgets::SetPrice(m_mainPanelGO, plain, type, price);
  // What costs nothing is as green as the card that led here.
  m_mainPanelGO->FindComponent<Sprite>(Str("Btn_", name))->SetSpriteName(number ? "button4" : "button2");
  if (!isLower) return;
  // The factor is applied here, so the price handed in must still be the full one, or it would be
  // lowered twice. Fractions are cut off: a price of "99" with a factor of 0.5 shows 49, with 99
  // beside it as the origin.
  Widgets::SetPrice(m_mainPanelGO, Str("Label_", name, "DiscountCost"), type,
                    TruncateToInt(discount * static_cast<float>(*number)));
  Widgets::SetText(m_mainPanelGO, Str("Label_", name, "OriginCost"), price);
}

void LotteryCardSysUI::ShowMain(Ref<MainPanelData> data) {
  m_lotterySysGO->SetActive(true);
  m_mainPanelGO->SetActive(true);
  ShowPrice("CoinOne", GameClient::ECostType_Coin, data->CoinOneCost, data->CoinOneDiscount);
  ShowPrice("MoneyOne", GameClient::ECostType_Money, data->MoneyOneCost, data->MoneyOneDiscount);
  // Draws of ten carry no discount fields, so their prices are shown just as they come.
  Widgets::SetPrice(m_mainPanelGO, "Label_CoinTenCost", GameClient::ECostType_Coin, data->CoinTenCost);
  Widgets::SetPrice(m_mainPanelGO, "Label_MoneyTenCost", GameClient::ECostType_Money, data->MoneyTenCost);
  for (auto [name, sprite] : {std::pair("CoinOneType", data->CoinOneSprite),
                              {"CoinTenType", data->CoinTenSprite},
                              {"Sprite_CostOneType", data->MoneyOneSprite},
                              {"Sprite_CostTenType", data->MoneyTenSprite}}) {
    GetComponentByName<Sprite>(m_mainPanelGO, name)->SetSpriteName(sprite);
  }
}

void LotteryCardSysUI::HideMain() {
  m_mainPanelGO->SetActive(false);
}

void LotteryCardSysUI::RefreshMoneyBottomTime(Text text, bool isFree) {
  Widgets::SetText(m_mainPanelGO, "Label_MoneyBottom", text);
  // While the draw is free the line is hidden, yet its text is still set and is ready when it
  // shows again.
  Widgets::Show(m_mainPanelGO, "Label_MoneyBottom", !isFree);
}
void LotteryCardSysUI::RefreshCoinBottomTime(Text text) {
  Widgets::SetText(m_mainPanelGO, "Label_CoinBottom", text);
}
void LotteryCardSysUI::RefreshFreeCount(Text text) {
  Widgets::SetText(m_mainPanelGO, "Label_Des", text);
}

// --- Panels.

void LotteryCardSysUI::ShowDianBingPanel(Ref<MainPanelData> data) {
  // Without data nothing changes, not even which panel is seen. The other draw's panel isn't
  // hidden here; the caller has to do that through the overload that takes a bool.
  if (!data) return;
  m_DianBingPanel->SetActive(true);
  ShowMain(data);
}
void LotteryCardSysUI::ShowBaiJiangPanel(Ref<MainPanelData> data) {
  if (!data) return;
  m_BaiJiangPanel->SetActive(true);
  ShowMain(data);
}
void LotteryCardSysUI::ShowSoulBoxPanel() {
  m_lotterySysGO->SetActive(true);
  m_mainPanelGO->SetActive(true);
  if (SoulBoxObject()) SoulBoxObject()->SetActive(true);
}

// m_SoulBoxPanel is public and filled by others, so its object is asked for afresh each time and
// is null while there is no panel.
Ref<GameObject> LotteryCardSysUI::SoulBoxObject() const {
  return m_SoulBoxPanel ? m_SoulBoxPanel->gameObject : nullptr;
}
bool LotteryCardSysUI::SoulBoxActive() const {
  return SoulBoxObject() && SoulBoxObject()->IsActive();
}

// Any card other than leftRevert and rightRevert means the soul box. When the panel or its player
// is missing, the turn is skipped silently.
void LotteryCardSysUI::Turn(LotteryNewUIEvent card, bool intoSight) {
  Ref<GameObject> panel = card == LotteryNewUIEvent::leftRevert    ? m_DianBingPanel
                          : card == LotteryNewUIEvent::rightRevert ? m_BaiJiangPanel
                                                                   : SoulBoxObject();
  Ref<ClipPlayer> player = panel ? panel->First<ClipPlayer>() : nullptr;
  if (player) {
    player->Play(intoSight ? "FXU_LotteryCardPanelRotation_1_1" : "FXU_LotteryCardPanelRotation_2_2");
  }
}

// --- What can be drawn, and by which rules.

void LotteryCardSysUI::ShowRewardPanel(ShowRewardPanelType type) {
  // The panel is kept after the first use and shown again with another type; closing before it was
  // ever shown does nothing.
  if (!m_showRewardUI) m_showRewardUI = New<ShowRewardCardPanel>();
  m_showRewardUI->showUI(type, true);
}
void LotteryCardSysUI::CloseRewardPanel() {
  if (m_showRewardUI) m_showRewardUI->ExitSys();
}

void LotteryCardSysUI::ShowLaws(LotteryCardUIEvent law) {
  m_lawBox->SetActive(true);
  // Each law has a label and a title, and choosing one hides the other pair. Any other event opens
  // the box with whichever law was shown last.
  if (law == LotteryCardUIEvent::Law1 || law == LotteryCardUIEvent::Law2) {
    bool isFirst = law == LotteryCardUIEvent::Law1;
    for (const char* name : {"Label_Law1", "Label_LawTitle1"}) m_lawBox->Find(name)->SetActive(isFirst);
    for (const char* name : {"Label_Law2", "Label_LawTitle2"}) m_lawBox->Find(name)->SetActive(!isFirst);
  }
  // Both laws share one scroll view, so without this the second could open where reading of the
  // first had stopped.
  GetComponentByName<ScrollView>(m_lawBox, "ScrollView_Law")->ResetPosition();
}
void LotteryCardSysUI::CloseLaw() {
  m_lawBox->SetActive(false);
}

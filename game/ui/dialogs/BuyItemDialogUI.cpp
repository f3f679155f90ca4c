/*
 * Shows one item with its price and lets the player choose how many to buy. Refresh copies what
 * the counting needs from the request into members; after that each change, by stepper or by
 * button, ends in SetCount, which keeps the number in range and redraws the count and the total.
 * Buying only reports the number: the dialog stays open until HideUI is called or the player
 * closes it.
 */
#include "game/ui/dialogs/BuyItemDialogUI.h"

#include "abi/EnumNames.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

namespace {

constexpr int owned = 2367;

Text IconOf(GameClient::EBuyType type) {
  switch (type) {
    case GameClient::EBuyType_Money:
      return "diamond";
    case GameClient::EBuyType_Ticket:
      return "fashionable";
    case GameClient::EBuyType_Coin:
      return "coin";
    default:
      return nullptr;
  }
}

}  // namespace

BuyItemDialogUI::BuyItemDialogUI(Ref<GameObject> parent, DialogReport dialogEventCall)
    : m_dialog(PubMethod::GetInstanceGObyPath("PublicDialog/BuyItemDialog", parent)),
      m_dialogEventCall(dialogEventCall) {
  // With no template the stepper stays null too; Refresh and HideUI test m_dialog before they
  // touch it.
  if (!m_dialog) return;
  m_stepper = New<CountStepper>(m_dialog, 0.f, Callback<int>{this, &BuyItemDialogUI::OnStep});
  AddBtnMsg(m_dialog, "Btn_Close", {this, &BuyItemDialogUI::OnClose});
  AddBtnMsg(m_dialog, "Btn_Sale", {this, &BuyItemDialogUI::OnBuy});
  AddBtnMsg(m_dialog, "Btn_Add_exp", {this, &BuyItemDialogUI::AddItemCount0});
  AddBtnMsg(m_dialog, "Btn_Reduce_exp", {this, &BuyItemDialogUI::AddItemCount1});
  AddBtnMsg(m_dialog, "Btn_Max", {this, &BuyItemDialogUI::OnMaxCount});
  AddBtnMsg(m_dialog, "Btn_Min", {this, &BuyItemDialogUI::OnMinCount});
}

void BuyItemDialogUI::Refresh(Ref<ItemData> data) {
  if (!m_dialog || !data) return;
  // Has to come before OnStep below: it picks the label that SetCount writes to and sets m_exp, on
  // which the upper limit depends.
  SetMode(data->bExp);
  m_price = data->Price;
  m_maxCount = data->MaxCount;
  auto sprite = [this](const char* name) { return GetComponentByName<Sprite>(m_dialog, name); };
  sprite("Sprite_Quality")->SetSpriteName(data->QualityBgName);
  if (data->UseAtlas) sprite("Sprite_ItemIcon")->SetAtlas(data->UseAtlas);
  sprite("Sprite_ItemIcon")->SetSpriteName(data->ItemIcon);
  auto name = GetComponentByName<Label>(m_dialog, "Label_ItemName");
  name->SetText(data->ItemName);
  name->SetColor(PubMethod::GetQualityColor(data->Quality));
  SetDes(*data);

  // A price of 0 is shown as a price; only a negative one hides both labels.
  for (const char* label : {"Label_SalePrice", "Label_SaleRecieveCount"}) {
    m_dialog->Find(label)->SetActive(data->Price >= 0);
  }
  m_currency = data->BuyType;
  Widgets::SetText(m_dialog, "Label_SalePrice", Str(m_price));
  Text icon = IconOf(data->BuyType);
  for (const char* currency : {"Sprite_SalePrice", "Sprite_SaleTotal"}) {
    // For a kind of currency without an icon here the sprites keep the look they had.
    if (!icon.IsEmpty()) sprite(currency)->SetSpriteName(icon);
  }
  m_count = data->Count;
  // A step of 0 brings the requested count into range and draws it with its total. Price, limit
  // and currency must be set by now: a Count of 8 with a MaxCount of 5 opens at 5.
  OnStep(0);
  m_dialog->SetActive(true);
}

void BuyItemDialogUI::SetMode(bool bExp) {
  m_exp = bExp;
  m_dialog->Find("OprArea")->SetActive(!bExp);
  for (const char* part : {"OprArea_exp", "Btn_Max", "Btn_Min"}) m_dialog->Find(part)->SetActive(bExp);
  m_buyCount = GetComponentByName<Label>(m_dialog, bExp ? "Label_SaleCount_exp" : "Label_SaleCount");
}

void BuyItemDialogUI::SetDes(const ItemData& data) {
  auto description = GetComponentByName<Label>(m_dialog, "Label_des");
  auto count = GetComponentByName<Label>(m_dialog, "Label_ItemCount");
  description->Owner()->SetActive(data.bExp);
  count->Owner()->SetActive(!data.bExp);
  description->SetText(data.m_Des);
  count->SetText(Lang(owned, {data.OwnCount}));
}

// The limit is never below 1. In experience mode a MaxCount of 10 allows 9, and a MaxCount of 1
// would allow 0 but is raised to 1.
int BuyItemDialogUI::Most() const {
  return std::max(m_exp ? m_maxCount - 1 : m_maxCount, 1);
}

void BuyItemDialogUI::SetCount(int count) {
  // Since Most() is at least 1, the two bounds cannot cross, and a count of 0 or less becomes 1.
  m_count = std::max(1, std::min(count, Most()));
  m_buyCount->SetText(Str(m_count));
  GameClient::ERewardType currency =
      m_currency == GameClient::EBuyType_Ticket ? GameClient::ERewardType_AppearanceCoin
      : m_currency == GameClient::EBuyType_Coin ? GameClient::ERewardType_Coin
                                                : GameClient::ERewardType_Money;
  // Multiplied in 64 bits, as the total can leave the range of int: 50000 pieces at 50000 make
  // 2500000000.
  Widgets::SetPrice(m_dialog, "Label_SaleRecieveCount", currency, std::int64_t{m_price} * m_count);
}

void BuyItemDialogUI::HideUI() {
  if (!m_dialog) return;
  // The stepper calls back into OnStep, so it is stopped before the dialog is hidden.
  m_stepper->Stop();
  m_dialog->SetActive(false);
}

void BuyItemDialogUI::OnBuy(Ref<GameObject>) {
  m_dialogEventCall(::EDialogType::BuyItemDialog, DialogEventType::CenterBtn, m_count);
}

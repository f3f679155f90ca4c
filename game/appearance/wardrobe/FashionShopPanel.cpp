/*
 * Lists the shop's offers, puts the touched one on the lord's figure and sends the command that
 * buys it. Refresh rebuilds the list and chooses the earlier offer again if that choice still
 * holds. OnClickOffer sets m_chosen, fills the details and picks a currency; OnBuy works from
 * these two alone. Prices are written in ShowPrices, apart from the rest, so that they can be
 * redrawn without building the cells anew.
 */
#include "game/appearance/wardrobe/FashionShopPanel.h"

#include "abi/AppearanceResults.h"
#include "abi/PlayerRecords.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "game/appearance/lord/PlayerSysCharacter.h"
#include "game/appearance/wardrobe/FashionDataMgr.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Price.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/Terms.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/BuyItemDialogUI.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Looks.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;
using VNCommonFunc::AddBtnMsg;
using Widgets::SetText;
using Widgets::Show;

namespace {

// Buying and rewards number their currencies differently, so the type is translated before asking
// whether the player can pay. A ticket price is paid in appearance coins.
Text PriceOf(const FashionItemData& item, EBuyType currency) {
  int price = item.CostDatas.Find(currency);
  return RedUnless(CanPay(currency == EBuyType_Money ? ERewardType_Money : ERewardType_AppearanceCoin, price),
                   price);
}

}  // namespace

FashionShopPanel::FashionShopPanel(Ref<GameObject> panel, Ref<PlayerSysCharacter> figure)
    : m_panel(panel),
      m_figure(figure),
      m_offers(CellsOf<UIBase>(panel->Find("ShopList"), "PlayerSys/PlayerFashionSys/FashionShopItem")) {
  AddBtnMsg(panel, "Btn_Buy", {this, [this] { OnBuy(); }});
  AddBtnMsg(panel, "Btn_Revert", {this, [this] { Revert(); }});
  // A touch just notes the currency, and OnBuy reads it later.
  for (auto [toggle, currency] :
       {std::pair("Toggle_Money", EBuyType_Money), {"Toggle_Ticket", EBuyType_Ticket}})
    AddBtnMsg(panel, toggle, {this, [this, currency = currency] { m_currency = currency; }});
}

// Undresses the figure but keeps m_chosen, so the offer can still be bought.
void FashionShopPanel::Revert() {
  m_figure->ResetPlayerFashion();
  OfferRevert(false);
}

// Only who tries something on can take it off again.
void FashionShopPanel::OfferRevert(bool isOffered) {
  m_isTriedOn = isOffered;
  SetUsable(m_panel->Find("Btn_Revert"), isOffered, "Btn_Quiet");
}

void FashionShopPanel::Refresh(PlayerFashionType type) {
  // Must be read before Revert, which clears it.
  const bool wasTriedOn = m_isTriedOn;
  Revert();
  m_items = FashionDataMgr::GetShopFashions(type);
  // The old choice belongs to the old list. Until another is made, OnBuy does nothing.
  m_chosen = nullptr;
  Show(m_panel, "Offer", false);
  int index = 0;
  m_offers.Show(m_items, [&](UIBase& cell, const Ref<FashionItemData>& item) {
    auto root = cell.GetRoot();
    Widgets::SetSprite(root, "Sprite_Quality", PubMethod::GetQualityBGName(item->Quality, 0, false));
    Widgets::SetSprite(root, "Sprite_Item", item->Icon, PubMethod::GetAtlasByAtlasName(item->Atlas));
    SetText(root, "Label_Name", item->Name);
    SetText(root, "Label_Days", Lang(10782, {item->Days}));  // "Lent for {0} days (clothes in the shop)"
    Show(root, "Sprite_Days", item->Days > 0);
    Show(root, "Sprite_Ticket", item->IsBought());
    Show(root, "Sprite_CurSelect", false);
    // Cells are used again, so each place is bound once. If 5 offers come first and 8 later, the
    // second time binds places 5 to 7. The touch carries the index and not the item, so it fits
    // whatever list is shown then.
    if (index == m_boundOffers) {
      ++m_boundOffers;
      AddBtnMsg(root, {this, [this, index] { OnClickOffer(index); }});
    }
    ++index;
  });
  Follow(m_panel, {this, &FashionShopPanel::ShowPrices});
  if (!m_offer.IsAsLeft()) return;
  // OnClickOffer picks a currency by itself, so the player's own is kept here and put back after
  // it.
  const int currency = m_currency;
  OnClickOffer(m_offer);
  PayWith(currency);
  // Choosing the offer again also dressed the figure. If nothing was tried on before, that is
  // undone while the details stay open.
  if (!wasTriedOn) Revert();
}

// Relies on m_offers and m_items matching place by place, so the cells must have been shown first.
void FashionShopPanel::ShowPrices() {
  for (int i = 0; i < m_items.Count(); ++i)
    SetText(m_offers[i]->GetRoot(), "Label_Price",
            m_items[i]->IsBought() ? PriceOf(*m_items[i], EBuyType_Ticket) : Lang(2169));  // "Look"
  if (!m_chosen) return;
  SetText(m_panel->Find("Offer"), "Label_Money", PriceOf(*m_chosen, EBuyType_Money));
  SetText(m_panel->Find("Offer"), "Label_Ticket", PriceOf(*m_chosen, EBuyType_Ticket));
}

void FashionShopPanel::OnClickOffer(int index) {
  // A remembered index, or a cell from a longer list, may lie beyond the present one.
  if (index >= m_items.Count()) return;
  m_offer = index;
  auto item = m_chosen = m_items[index];
  for (int i = 0; i < m_offers.Count(); ++i) Show(m_offers[i]->GetRoot(), "Sprite_CurSelect", i == index);
  m_figure->TryFashion(item->Type, item->ItemId);
  OfferRevert(true);
  auto offer = m_panel->Find("Offer");
  offer->SetActive(true);
  SetText(offer, "Label_OfferName",
          Str("[", PubMethod::GetQualityStringColor(item->Quality), "]", item->Name));
  SetText(offer, "Label_Content", item->Destript);
  bool isTooHigh = item->Level > game_client_->player_->player_level_;
  // RedUnless wants the condition under which the text is not red, hence the negation.
  SetText(offer, "Label_Level", RedUnless(!isTooHigh, "Lv.", item->Level));
  SetText(offer, "Label_Buff", item->BuffProperty);
  Text gains = "";
  for (auto line : item->PropertyDatas) gains = Str(gains, line->Name, "+", line->Property, "　");
  SetText(offer, "Label_Gains", gains);
  Text effects = "";
  for (auto line : item->EffectDatas) effects = Str(effects, line->Effect, "　");
  SetText(offer, "Label_Effects", effects);
  Show(offer, "Price", item->IsBought());
  ShowPrices();
  // Of the two prices one that can be paid.
  bool paysMoney = !CanPay(ERewardType_AppearanceCoin, item->CostDatas.Find(EBuyType_Ticket)) &&
                   CanPay(ERewardType_Money, item->CostDatas.Find(EBuyType_Money));
  // Tickets go first; money is picked just when it suffices and tickets don't. With 20 of 50
  // tickets but enough money it is money; if neither suffices, it is tickets.
  PayWith(paysMoney ? EBuyType_Money : EBuyType_Ticket);
}

// Sets the field and the toggle together, so that the screen shows what OnBuy will use.
void FashionShopPanel::PayWith(int currency) {
  m_currency = currency;
  const char* toggle = currency == EBuyType_Money ? "Toggle_Money" : "Toggle_Ticket";
  m_panel->FindComponent<Toggle>(toggle)->SetValue(true);
}

void FashionShopPanel::OnBuy() {
  auto item = m_chosen;
  // The offer may have no price in the chosen currency.
  if (!item || !item->CostDatas.Contains(m_currency.Get())) return;
  int price = item->CostDatas[m_currency.Get()];
  auto data = New<BuyItemData>();
  data->Count = 1;
  data->MaxCount = mostGarments;
  data->BuyType = static_cast<EBuyType>(m_currency.Get());
  data->Price = price;
  data->ItemIcon = item->Icon;
  data->UseAtlas = PubMethod::GetAtlasByAtlasName(item->Atlas);
  data->ItemName = item->Name;
  data->OwnCount = FashionDataMgr::GetFashionCount(item->Type, item->ItemId);
  data->QualityBgName = PubMethod::GetQualityBGName(item->Quality, 0, false);
  data->Quality = static_cast<std::uint8_t>(item->Quality);
  // Copied, as are the item and its price, so the answer pays what the dialog showed even if the
  // player's choice has changed since.
  int currency = m_currency;
  AskCount(data, {this, [=, this](int count) {
                    auto paidWith =
                        currency == EBuyType_Money ? ERewardType_Money : ERewardType_AppearanceCoin;
                    // The 1.0 makes the product a double: 300000 times 9999 would overflow an int.
                    if (Terms().Take(paidWith, 1.0 * price * count).TellLack()) return;
                    VornCore::HandleGMCmd(Str(FashionDataMgr::VerbFor(item->Type, "buyFashion ", "buyWings "),
                                              currency, " ", item->Id, " ", count));
                  }});
}

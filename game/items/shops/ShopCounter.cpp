/*
 * Lists one shop's goods and carries through what the player buys or renews. PriceOf is the one
 * source of a good's price: Goods shows it, AskToBuy quotes it and Buy works it out again before
 * the command goes out, so a price that changed meanwhile is asked about anew. Renewing takes a
 * scroll if the player has enough, else currency, and both ways end in Renew. Renew sets m_renews
 * and Buy clears it, which is how BringsNewGoods tells a renewal from goods that follow a
 * purchase.
 */
#include "game/items/shops/ShopCounter.h"

#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "engine/base/Math.h"
#include "game/core/VornCore.h"
#include "game/items/shops/ShopDialogControl.h"
#include "game/items/shops/ShopNeeds.h"
#include "game/native/Client.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Price.h"
#include "game/ui/RedUnless.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/Rewards.h"

using namespace GameClient;

namespace {

constexpr int priceChanged = 10570;  // a day with a discount has begun or ended meanwhile

Text NameOfCurrency(int costType) {
  static const Map<int, int> m_typeToName = {
      {ECostType_Coin, 3032},     {ECostType_Money, 3033},        {ECostType_Credit, 3034},
      {ECostType_RiskCoin, 3035}, {ECostType_PvpCoin, 3036},      {ECostType_FamilyContrib, 3037},
      {ECostType_Merit, 10350},   {ECostType_TreasureCoin, 3038}, {ECostType_CrossMerit, 10350}};
  return m_typeToName.Contains(costType) ? Lang(m_typeToName[costType]) : "";
}

// An ETimeLimitDiscountType, or -1.
int DiscountOnNewGoods(int shopType) {
  // A shop that isn't listed, such as EShopType_Backflow, gives -1, and PriceOfNewGoods then asks
  // the full cost.
  static const Map<int, int> discounts = {
      {EShopType_Common, ETimeLimitDiscountType_RefreshShop_Common},
      {EShopType_Mystic, ETimeLimitDiscountType_RefreshShop_Mystic},
      {EShopType_Money, ETimeLimitDiscountType_RefreshShop_Money},
      {EShopType_Challege, ETimeLimitDiscountType_RefreshShop_Challege},
      {EShopType_Expedition, ETimeLimitDiscountType_RefreshShop_Expedition},
      {EShopType_Family, ETimeLimitDiscountType_RefreshShop_Family},
      {EShopType_TreasureSys, ETimeLimitDiscountType_RefreshShop_TreasureSys}};
  return discounts.Find(shopType, -1);
}

}  // namespace

ShopDiscount ShopDiscount::Of(int shopType) {
  ShopDiscount discount;
  // Each early return hands back the defaults: 0 allowed less 0 used is below 1, so IsLeft is
  // false and PriceOf keeps the full price.
  if (getShopDiscountStat() <= 0) return discount;
  auto row = getShopDiscountActivityItemByShopType(ShopKey(shopType), getShopDiscountActivityID());
  if (!row) return discount;
  // A value of 0 leaves factor at 10, the full price; taken over as it is, it would make
  // everything cost 1.
  if (row->discount_val_) discount.factor = row->discount_val_;
  discount.allowed = row->discount_num_;
  int stat = 2;
  getShopDiscountActivityStateByShopType(ShopKey(shopType), discount.used, stat);
  return discount;
}
int ShopDiscount::Lower(int price) const {
  // With factor 8 a price of 99 gives 792, then 79.2, then 79. With factor 5 a price of 1 gives
  // 0.5, cut to 0 and raised to 1, so nothing becomes free.
  return std::max(TruncateToInt(static_cast<float>(factor * price) * 0.1f), 1);
}

List<Ref<ContentItemData>> ShopCounter::Goods() const {
  constexpr int soldElsewhere = 4;  // item_type_
  auto list = List<Ref<ContentItemData>>::New();
  auto goods = game_client_->shop_items_.Find(ShopKey(m_shop));
  if (!goods) return list;
  List<int> needed = GetCardNeedItemList(6, m_shop);
  for (int i = 0; i < goods.Count(); ++i) {
    auto row = getShopItemData(goods[i]->guid_);
    if (!row || row->item_type_ == soldElsewhere) continue;
    Price price = PriceOf(goods[i]->guid_);
    auto look = PubMethod::GetIconNameAndAtlas(price.costType, -1);
    auto data = New<ContentItemData>();
    data->m_guid = goods[i]->guid_;
    // Numbered by the place in the shop's list: when the good at 1 is skipped above, the names run
    // ShopItem_0, ShopItem_2.
    data->m_gridItemName = Str("ShopItem_", i);
    data->NormalData = PubMethod::GetItemNormalData(row->item_id_);
    data->NormalData->ItemCount = row->item_num_;
    data->m_moenySpriteName = look.icon;
    data->m_moenyAtlas = look.atlas;
    data->m_moneyCount = Str(CanPay(price.costType, price.total) ? "" : "[ff0000]", price.total);
    // A full price of 100 lowered to 80 gives 100 here; without a reduction it is 0, which means
    // no old price.
    data->m_priceBefore = price.total < price.full ? price.full : 0;
    data->m_bSellout = goods[i]->had_buy_ >= 1;
    data->m_isNeed = !data->m_bSellout && needed.Contains(row->item_id_);
    data->m_isHot = row->mark_ == 1;
    list.Add(data);
  }
  return list;
}

// --- Buying.

ShopCounter::Price ShopCounter::PriceOf(int guid) const {
  auto row = getShopItemData(guid);
  if (!row) return {};
  int costType = 0, each = 0;
  getShopItemPrice(m_shop, row->item_id_, costType, each);
  // The discount applies to the whole stack: 5 pieces at 20 make 100, and factor 8 makes that 80.
  // Rounding thus happens once.
  int full = each * row->item_num_;
  ShopDiscount discount = ShopDiscount::Of(m_shop);
  return {static_cast<ECostType>(costType), full, discount.IsLeft() ? discount.Lower(full) : full};
}

void ShopCounter::AskToBuy(Ref<ContentItemData> data) {
  auto row = data ? getShopItemData(data->m_guid) : nullptr;
  auto item = row ? getItemData(row->item_id_) : nullptr;
  if (!item) return;
  if (data->m_bSellout) return Toast("この品は売り切れです");
  Price price = PriceOf(data->m_guid);
  auto look = PubMethod::GetIconNameAndAtlas(price.costType, -1);
  auto question = New<ShopBuyItemDialogData>();
  question->Id = data->m_guid;
  question->ItemNormalData = PubMethod::GetItemNormalData(row->item_id_);
  question->Cotent1 = PubMethod::GetEquipEffectStringUseForDialog(item->itemDesc_);
  question->Cotent2 = item->itemOtherDesc_;
  question->BuyCount = Str(row->item_num_);
  question->PriceSprite = look.icon;
  question->PriceAtlas = look.atlas;
  question->Price = Str(price.costType == ECostType_Money ? "[ffdc5a]" : "[e0edf3]",
                        RedUnless(CanPay(price.costType, price.total), price.total));
  ShopDialogControl::ShowShopBuyItemDialog(
      question, {this, [this, data, told = price.total](int) { Buy(data, told); }});
}

void ShopCounter::Buy(Ref<ContentItemData> data, int told) {
  auto row = getShopItemData(data->m_guid);
  if (!row) return;
  Price price = PriceOf(data->m_guid);
  // Quoted 80, and the discount has ended since: now it is 100, so nothing is bought and the
  // question returns with 100.
  if (price.total != told) {
    Toast(priceChanged);
    return AskToBuy(data);
  }
  if (Terms().Gather(price.costType, price.total).TellLack()) return;
  // A purchase ends any claim to new goods, so the next list isn't taken for a renewal.
  m_renews = false;
  VornCore::HandleGMCmd(Str("buy_shop_item ", ToInt(m_shop), " ", data->m_guid, " ", row->item_id_));
  AudioType sound = AudioTypeConvert::GetAudioTyep(NameOf(price.costType));
  PubMethod::PlaySound(sound == AudioType::MaxCount ? AudioType::CostDefault : sound);
}

// --- New goods.

int ShopCounter::PriceOfNewGoods() const {
  int discount = DiscountOnNewGoods(m_shop);
  float factor =
      discount < 0 ? 1 : PubMethod::GetTimeLimtActiveDiscount(static_cast<ETimeLimitDiscountType>(discount));
  // Unlike ShopDiscount's tenths this factor is a plain multiplier: 0.5 on a cost of 25 gives
  // 12.5, cut to 12.
  return TruncateToInt(factor * static_cast<float>(getShopRefreshCost(m_shop)));
}

void ShopCounter::AskForNewGoods() {
  auto costType = static_cast<ECostType>(getShopRefreshCostType(m_shop));
  auto scroll = getShopRefreshSubstitudeItem(m_shop);
  auto dialogs = PublicDialogSys::GetInstance();
  if (scroll && PubMethod::CanRefreshWithShopScroll(m_shop)) {
    auto item = getItemData(scroll->substitude_id_);
    int owned = game_client_->item_bag_->getItemCount(scroll->substitude_id_);
    dialogs->SetTextDialogAtlas(PubMethod::GetShopRefreshScrollIconNameAndAtlas(m_shop).atlas);
    Text name = item ? item->itemName_ : Str(scroll->substitude_id_);
    // Kept as a member because StopAsking withdraws the dialog by this very text.
    m_question = Str(name, "|", owned, "/", scroll->substitude_num_);
    dialogs->ShowTextDialog(m_question,
                            {this,
                             [this](DialogEventType button, Value) {
                               if (button == DialogEventType::RightBtn) Renew();
                             }},
                            TextDialogType::ShopRefresh);
    return;
  }
  int cost = PriceOfNewGoods();
  auto ask = [=, this](const Callback<>& yes) {
    auto answer = [yes](DialogEventType button, Value) {
      if (button == DialogEventType::RightBtn) yes();
    };
    dialogs->SetTextDialogAtlas(PubMethod::GetIconNameAndAtlas(costType, -1).atlas);
    m_question = Str(NameOfCurrency(costType), "|", cost);
    dialogs->ShowTextDialog(m_question, {this, answer}, TextDialogType::ShopRefresh);
  };
  Terms terms;
  // Money and coins rely on Take below alone; for the other currencies a lack is worded here, with
  // the currency's name.
  if (costType != ECostType_Money && costType != ECostType_Coin) {
    // ": not enough"
    Lack lack(Str(NameOfCurrency(costType), Lang(3045)), cost, ::Price(costType, cost).owned);
    terms.Need(CanPay(costType, cost), lack.InOneLine());
  }
  // True means there is nothing to wait for, so the renewal goes out at once. Should
  // AskForNewGoods be called again, it reads scroll, currency and cost afresh.
  if (AskToSpend({"goods", ask}, terms.Take(costType, cost), {this, &ShopCounter::AskForNewGoods})) Renew();
}

void ShopCounter::StopAsking() {
  PublicDialogSys::GetInstance()->Withdraw(m_question);
}

void ShopCounter::Renew() {
  // Set before the command, so it already stands when the new goods arrive.
  m_renews = true;
  VornCore::HandleGMCmd(Str("refresh_shop ", ToInt(m_shop)));
}

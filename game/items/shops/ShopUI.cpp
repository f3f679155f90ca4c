#include "game/items/shops/ShopUI.h"

#include "abi/ActivityEnums.h"
#include "abi/ActivityRecords.h"
#include "abi/ItemEnums.h"
#include "engine/draw/Theme.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Sprite.h"
#include "game/activities/hub/WelfareSysManager.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/items/shops/ShopSys.h"
#include "game/native/config/ItemData.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"

using namespace GameClient;
using namespace VNCommonFunc;

namespace {

const Theme::Names looks{
    {"shopsettingtab1", "tab1_1"}, {"shopsettingtab2", "tab1_2"}, {"Item_RiskCoin", "Compass"}};

void SetIcon(const Ref<GameObject>& parent, const char* name, const Text& sprite, const Ref<Atlas>& atlas) {
  auto icon = GetComponentByName<Sprite>(parent, name);
  if (!icon) return;
  icon->SetAtlas(atlas);
  icon->SetSpriteName(sprite);
}

}  // namespace

// --- A tab.

void ShopTypeBox::Show(Ref<ShopTypeData> data) {
  m_typeData = data;
  m_boxGO->SetActive(true);
  Widgets::SetText(m_boxGO, "Label_ShopName", data->ShopName);
  m_boxGO->Get<Sprite>()->SetSpriteName(data->Select ? "shopsettingtab1" : "shopsettingtab2");
  m_boxGO->Find("Sprite_RedTip")->SetActive(data->ShowRed);
  Ref<GameObject> mark = m_boxGO->Find("Sprite_discount");
  mark->SetActive(data->bShowDiscount);
  // "{0}0% off"
  mark->Child(0)->First<Label>()->SetText(Lang(3046, {10 - ShopDiscount::Of(data->ShopType).factor}));
}

// --- A good.

UIContentItem::UIContentItem(Ref<GameObject> root)
    : m_contentItemRoot(root), m_itemNormalUI(New<ItemNormalUI>(root->Find("RewardItem"))) {}

void UIContentItem::Show(Ref<ContentItemData> data) {
  m_itemData = data;
  m_contentItemRoot->SetActive(true);
  m_itemNormalUI->Show(data->NormalData);
  SetIcon(m_contentItemRoot, "Sprite_Money", data->m_moenySpriteName, data->m_moenyAtlas);
  Widgets::SetText(m_contentItemRoot, "Label_Money", data->m_moneyCount);
  Widgets::SetText(m_contentItemRoot, "Label_LeftCount", data->m_leftCount);
  for (auto [mark, shows] : {std::pair("Sprite_Over", data->m_bSellout),
                             {"LimitInfo", data->m_isLimited},
                             {"Sprite_Need", data->m_isNeed},
                             {"Sprite_hot", data->m_isHot}}) {
    if (auto object = m_contentItemRoot->Find(mark)) object->SetActive(shows);
  }
  ShowDiscount();
}

// The old price and the new one, in place of the price.
void UIContentItem::ShowDiscount() {
  Ref<GameObject> normal = m_contentItemRoot->Find("NormalCost");
  Ref<GameObject> lowered = m_contentItemRoot->Find("Discount_Monety");
  if (!normal || !lowered) return;
  normal->SetActive(!m_itemData->m_priceBefore);
  lowered->SetActive(m_itemData->m_priceBefore);
  if (!m_itemData->m_priceBefore) return;
  Ref<GameObject> before = lowered->Find("Money_0"), now = lowered->Find("Money_1");
  for (auto price : {before, now}) {
    SetIcon(price, "Icon", m_itemData->m_moenySpriteName, m_itemData->m_moenyAtlas);
  }
  Widgets::SetText(before, "Label", Str(m_itemData->m_priceBefore));
  Widgets::SetText(now, "Label", m_itemData->m_moneyCount);
}

// --- The screen.

ShopUI::ShopUI(Back<ShopSys> shopInterface)
    : m_shopRoot(PubMethod::OnScreen("ShopSys/ShopSys")), m_shopInterface(shopInterface) {
  m_centerGO = m_shopRoot->Find("PanelCenter");
  m_leftGO = m_shopRoot->Find("PanelLeft");
  AddBtnMsg(m_shopRoot, "Button_Back", {this, [this](Ref<GameObject>) { m_shopInterface->OnBtnBack(); }});
  AddBtnMsg(m_shopRoot, "Btn_Refresh", {this, [this](Ref<GameObject>) { m_shopInterface->OnRefresh(); }});
  AddBtnMsg(m_shopRoot, "Btn_ShowTips",
            {this, [this](Ref<GameObject>) { m_shopInterface->ShowMoneyTips(true); }}, Trigger::OnPress);
  AddBtnMsg(m_shopRoot, "Btn_ShowTips",
            {this, [this](Ref<GameObject>) { m_shopInterface->ShowMoneyTips(false); }}, Trigger::OnRelease);
}

Ref<GameObject> ShopUI::TipsParent() const {
  return m_shopRoot->Find("Btn_ShowTips")->Find("TipsParent");
}

void ShopUI::DestroyShopUI() {
  if (m_shopRoot) std::exchange(m_shopRoot, nullptr)->Destroy();
}

void ShopUI::ShowShopUI(List<Ref<ContentItemData>> list) {
  for (int i = 0; i < list.Count(); ++i) {
    if (i == m_shopItemObjList.Count()) {
      auto cell = PubMethod::GetInstanceGObyPath("ShopSys/ShopContentItem", m_centerGO);
      AddBtnMsg(cell, {this, &ShopUI::OnItemBoxClick});
      m_shopItemObjList.Add(New<UIContentItem>(cell));
    }
    m_shopItemObjList[i]->Show(list[i]);
    m_shopItemObjList[i]->BoxGO()->SetName(list[i]->m_gridItemName);
  }
  for (int i = list.Count(); i < m_shopItemObjList.Count(); ++i) m_shopItemObjList[i]->Hide();
  m_centerGO->Get<Grid>()->Reposition();
  m_centerGO->Get<ScrollView>()->StayInside();
}

void ShopUI::ShowShopList(List<Ref<ShopTypeData>> list) {
  for (int i = 0; i < list.Count(); ++i) {
    if (i == m_shopList.Count()) {
      auto tab = PubMethod::GetInstanceGObyPath("ShopSys/ShopTypeBox", m_leftGO);
      AddBtnMsg(tab, {this, &ShopUI::OnShopListClick}, Trigger::OnClick, AudioType::TabChange);
      m_shopList.Add(New<ShopTypeBox>(tab));
    }
    m_shopList[i]->Show(list[i]);
  }
  for (int i = list.Count(); i < m_shopList.Count(); ++i) m_shopList[i]->Hide();
  m_leftGO->Get<Grid>()->Reposition();
}

void ShopUI::ToStart() {
  constexpr int fitting = 8;  // tabs without scrolling
  m_centerGO->Get<ScrollView>()->ResetPosition();
  m_leftGO->Get<ScrollView>()->ResetPosition();
  int chosen = m_shopList.FindIndex([](const Ref<ShopTypeBox>& tab) { return tab->Data()->Select; });
  if (chosen >= fitting) m_leftGO->Get<ScrollView>()->ShowSpecialOne(chosen);
}

void ShopUI::OnItemBoxClick(Ref<GameObject> btn) {
  auto cell = m_shopItemObjList.Find([&](const Ref<UIContentItem>& cell) { return cell->BoxGO() == btn; });
  if (cell) m_shopInterface->OnBuyItem(cell->Data());
}
void ShopUI::OnShopListClick(Ref<GameObject> btn) {
  auto tab = m_shopList.Find([&](const Ref<ShopTypeBox>& tab) { return tab->BoxGO() == btn; });
  if (tab) m_shopInterface->ChangeShop(tab->Data());
}

void ShopUI::SetBasicData(Ref<ShopBasicData> data) {
  Ref<GameObject> owned = m_shopRoot->Find("PlayerHasMoney");  // the goods have such labels too
  Widgets::SetText(owned, "Label_Money", Str(data->HadMoney));
  SetIcon(owned, "Sprite_Money", data->CostSpriteName, data->CostAtlas);
  Widgets::SetText(m_shopRoot, "Label_Title", data->ShopName);
  Widgets::SetText(m_shopRoot, "Label_ShopRefreshTime", data->RefreshTimeStr);
  for (auto [part, shows] : {std::pair("PlayerHasMoney", data->ShowMoney),
                             {"Label_ShopRefreshTime", data->ShowRefreshTime},
                             {"Btn_Refresh", data->ShowRefreshBtn},
                             {"Label_CloseShopTime", data->ShowCloseTime}}) {
    m_shopRoot->Find(part)->SetActive(shows);
  }
}

void ShopUI::ShowCDTime(Text timeStr) {
  Widgets::SetText(m_shopRoot, "Label_CloseShopTime", timeStr);
}

void ShopUI::SetDiscountNum(EShopType curShopType) {
  ShopDiscount discount = ShopDiscount::Of(curShopType);
  m_shopRoot->Find("Label_DiscountNum")->SetActive(discount.IsLeft());
  // "Discounts used: {0}/{1}"
  Widgets::SetText(m_shopRoot, "Label_DiscountNum", Lang(3049, {discount.used, discount.allowed}));
}

void ShopUI::ShowlabelActivityDes(bool isShow) {
  if (auto label = m_shopRoot->Find("Label_ActivityDes")) label->SetActive(isShow);
}

void ShopUI::ShowActivityDes(EShopType type) {
  if (type != EShopType_Common || m_shopRoot->Find("PlayerHasMoney")->IsActive()) {
    return ShowlabelActivityDes(false);
  }
  auto activity =
      WelfareSysManager::GetInstance()->GetActivityIndexDataByActivityType(ActivityType_ShopGoodsRefresh);
  if (!activity) return;
  Widgets::SetText(m_shopRoot, "Label_ActivityDes", activity->description_);
  ShowlabelActivityDes(VornCore::GetInstance()->GetDataMgr()->GetVarietyStoreDataState());
}

#include "game/items/shops/ShopSys.h"

#include "abi/ActivityEnums.h"
#include "abi/FamilyRecords.h"
#include "abi/ItemRecords.h"
#include "engine/base/DateTime.h"
#include "engine/base/Math.h"
#include "game/activities/discounts/VarietyStoreMgr.h"
#include "game/core/AccountResets.h"
#include "game/core/Changes.h"
#include "game/core/Chosen.h"
#include "game/core/Seen.h"
#include "game/core/VornCore.h"
#include "game/family/buildings/FamilyLevelUpDataMap.h"
#include "game/guide/GuideSys.h"
#include "game/guide/NewSysOpenDialog.h"
#include "game/items/bag/SaleMoneyItemDialog.h"
#include "game/items/shops/ShopCounter.h"
#include "game/items/shops/ShopDialogControl.h"
#include "game/items/shops/ShopSysPara.h"
#include "game/items/shops/ShopUI.h"
#include "game/native/config/ItemData.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/GameItemBag.h"
#include "game/scene/sound/AudioEventData.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Numbers.h"
#include "game/ui/pubmethod/Rewards.h"
#include "game/ui/pubmethod/SystemTraits.h"

using namespace GameClient;

namespace {

const RedTip redTip(ELimitSystemType_ShopCommon, &ShopSys::CheckRedTips);

// What is open at the first question after a login is no news: goods change each day.
bool areShopsNoted = false;
const AtReLogin forgetShops([] { areShopsNoted = false; });

// What is known of each kind of shop. No gate: never listed.
struct ShopKind {
  int name;
  ELimitSystemType gate = ELimitSystemType_None;
  ECostType currency = ECostType_None;  // that the player sees beside the goods
};
const Map<int, ShopKind>& Kinds() {
  static const Map<int, ShopKind> kinds = {
      {EShopType_Common, {3024, ELimitSystemType_ShopCommon}},
      {EShopType_Mystic, {3025, ELimitSystemType_ShopMystic}},
      {EShopType_Money, {3026, ELimitSystemType_ShopMoney}},
      {EShopType_Challege, {3027, ELimitSystemType_Challege, ECostType_Credit}},
      {EShopType_Expedition, {3028, ELimitSystemType_Expedition, ECostType_RiskCoin}},
      {EShopType_Pvp, {3029}},
      {EShopType_Family, {3030, ELimitSystemType_Family, ECostType_FamilyContrib}},
      {EShopType_TreasureSys, {3031, ELimitSystemType_LotteryBox, ECostType_TreasureCoin}},
      {EShopType_Merit, {10544, ELimitSystemType_FamWar, ECostType_Merit}},
      {EShopType_CrossMerit, {10561, ELimitSystemType_FamCrossWar, ECostType_CrossMerit}}};
  return kinds;
}

bool IsForever(int shopType) {
  return PubMethod::CheckSpecialShopOpenForever(static_cast<EShopType>(shopType));
}

// The family's own shop opens with its building.
bool IsFamilyShopOpen() {
  auto row = FamilyLevelUpDataMap::RowOf(FamilyFuncType::Shop);
  auto family = game_client_->family_data_;
  auto goods = game_client_->shop_items_.Find(EShopType_Family);
  if (!row || (!family && !goods)) return true;
  return family ? family->lev_ >= row->m_limitLevel : goods.Count() > 0;
}

Text ShopOf(int shopType) {
  return Str("shop ", shopType);
}
Text GoodsOf(int shopType) {
  Text goods;
  for (const auto& item : game_client_->shop_items_.Find(ShopKey(shopType)))
    goods = Str(goods, item->guid_, " ");
  return goods;
}

}  // namespace

ShopSys::ShopSys() : SubSysBase(ESubSys::Shop) {}

Text ShopSys::GetShopName(int shopType) {
  return Kinds().Contains(shopType) ? Lang(Kinds()[shopType].name) : "";
}

bool ShopSys::IsShopAvailable(int shopType) {
  ELimitSystemType gate = Kinds().Find(shopType).gate;
  if (gate == ELimitSystemType_None) return false;
  if (!PubMethod::CheckSysOpen(gate, false) || !PubMethod::IsServerCloseSys(gate, false).IsEmpty())
    return false;
  if (shopType == EShopType_Family && !IsFamilyShopOpen()) return false;
  return getShopTimeCd(ShopKey(shopType)) > 0 || IsForever(shopType);
}

// --- Red dots.

bool ShopSys::CheckShopRedTips(std::uint8_t shopType) {
  if (!game_client_->shop_items_.Find(shopType) || !IsShopAvailable(shopType)) return false;
  if (!std::exchange(areShopsNoted, true)) {
    for (auto [type, goods] : game_client_->shop_items_) {
      if (IsShopAvailable(type)) Seen::Note(ShopOf(type), GoodsOf(type));
    }
  }
  return !Seen::Has(ShopOf(shopType), GoodsOf(shopType));
}

bool ShopSys::CheckRedTips() {
  for (auto [type, goods] : game_client_->shop_items_) {
    if (CheckShopRedTips(type)) return true;
  }
  return false;
}

// --- Coming and leaving.

void ShopSys::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleShopItemsRefreshedCmd, &ShopSys::OnGoodsChanged);
}

void ShopSys::EnterSys(double time, Ref<ChangeSysPara> para) {
  SubSysBase::EnterSys(time, para);
  m_curShopType = static_cast<EShopType>(para->m_childSysType);
  m_checkExit = true;
  if (!CheckShopList()) return OnBack();
  m_entry = para;
  auto request = Cast<ShopSysPara>(para);
  Init(m_curShopType, request && std::exchange(request->OpenRefreshDlg, false), true, true);
}

void ShopSys::Init(EShopType shopType, bool refreshDlg, bool needExitSys, bool enterSys) {
  if (!enterSys) RegisterHandler();
  m_curShopType = shopType;
  m_checkExit = needExitSys;
  if (!m_shopUI) m_shopUI = New<ShopUI>(this);
  auto again = [=, this] { Init(m_curShopType, false, needExitSys, false); };
  if (!enterSys) Visit::OpensAgain(m_shopUI->GetRoot(), {this, again});
  NewSysOpenDialog::ResetLobbyBtnShopType();
  VornCore::HandleGMCmd("enterShop");
  m_checkEnter = shopType != EShopType_Challege;
  if (m_checkEnter) VornCore::EnterCheckSys(ELimitSystemType_ShopCommon);
  ShowShop();
  if (!m_shopUI) return;
  GuideSys::CheckGuide(ESubSys::Shop, nullptr, false);
  bool isStepBack = m_entry && !m_entry->m_bForward;
  if (!isStepBack) SaleMoneyItemDialog::GetInstance()->Show();  // else it was offered before
  if (refreshDlg) OnRefresh();
}

void ShopSys::OnBack() {
  if (m_checkExit) return PubMethod::NormalBackToLastSysCall();
  DestroyUI(false);
  m_checkExit = true;
}

void ShopSys::DestroyUI(bool exitSys) {
  if (!exitSys) UnRegisterHandler();
  StopCountdown();
  ShopDialogControl::HideShopBuyItemDialog();  // a merchant may leave while one chooses
  SaleMoneyItemDialog::GetInstance()->Destroy();
  if (m_shopUI) std::exchange(m_shopUI, nullptr)->DestroyShopUI();
  if (std::exchange(m_checkEnter, false)) VornCore::LeaveCheckSys(ELimitSystemType_ShopCommon);
}

void ShopSys::ExitSys() {
  SubSysBase::ExitSys();
  m_entry = nullptr;
  DestroyUI(true);
}

// --- What is shown.

// False, with the reason, when the shop can't be shown.
bool ShopSys::CheckShopList() {
  auto shops = GetShopListData();
  bool isOpen = shops.FindIndex([](const Ref<ShopTypeData>& shop) { return shop->Select; }) >= 0;
  if (!isOpen) Toast(shops.Count() ? 3040 : 3039);
  if (!isOpen && shops.Count()) m_curShopType = shops[0]->ShopType;
  StartCountdown();
  return isOpen;
}

void ShopSys::ShowShop() {
  if (!CheckShopList()) return OnBack();
  Follow(m_shopUI->GetRoot(), {this, &ShopSys::Fill});
  m_shopUI->ToStart();
}

// A merchant may have left.
void ShopSys::OnGoodsChanged(EShopType shop) {
  if (m_counter && shop == m_curShopType) m_counter->StopAsking();
  if (m_shopUI && !CheckShopList()) OnBack();
}

void ShopSys::Fill() {
  Seen::Note(ShopOf(m_curShopType), GoodsOf(m_curShopType));
  // Whoever has come to a merchant needs no announcement of him.
  game_client_->shop_notify_.RemoveAll([&](std::uint8_t shop) { return shop == ShopKey(m_curShopType); });
  m_shopUI->ShowShopUI(New<ShopCounter>(m_curShopType)->Goods());
  m_shopUI->ShowShopList(GetShopListData());
  m_shopUI->SetBasicData(GetShopBasicData());
  m_shopUI->ShowlabelActivityDes(false);
  if (VarietyStoreMgr::GetInstance()->Opened(ActivityType_ShopGoodsRefresh))
    m_shopUI->ShowActivityDes(m_curShopType);
  m_shopUI->SetDiscountNum(m_curShopType);
}

void ShopSys::ChangeShop(Ref<ShopTypeData> typeData) {
  if (!typeData) return;
  if (!IsShopAvailable(typeData->ShopType)) {  // he has left while another shop was looked at
    Toast(3040);                               // "This shop is closed (merchants come at these hours)"
    return Fill();
  }
  m_curShopType = typeData->ShopType;
  if (m_entry) m_entry->m_childSysType = m_curShopType;  // who comes back finds the shop that was left
  ShowShop();
}

List<Ref<ShopTypeData>> ShopSys::GetShopListData() const {
  auto shops = List<Ref<ShopTypeData>>::New();
  for (auto [type, goods] : game_client_->shop_items_) {
    if (!IsShopAvailable(type)) continue;
    auto shop = New<ShopTypeData>();
    shop->ShopType = static_cast<EShopType>(type);
    shop->ShopName = GetShopName(type);
    shop->Select = type == m_curShopType;
    shop->ShowRed = CheckShopRedTips(type);
    shop->bShowDiscount = ShopDiscount::Of(type).IsLeft();
    shops.Add(shop);
  }
  shops.Sort([](const auto& one, const auto& other) { return one->ShopType - other->ShopType; });
  return shops;
}

Ref<ShopBasicData> ShopSys::GetShopBasicData() {
  auto data = New<ShopBasicData>();
  bool isForever = IsForever(m_curShopType);
  int hour = getShopTimeCd(m_curShopType);
  data->ShopName = GetShopName(m_curShopType);
  data->ShowCloseTime = !isForever && hour > 0;
  data->ShowRefreshTime = isForever;
  bool isToday = hour >= getLocalDateTime().Hour();
  data->RefreshTimeStr = Str(Lang(isToday ? 3041 : 3042), hour, Lang(3043));  // ":00"

  m_shopCostType = Kinds().Find(m_curShopType).currency;
  for (auto good : game_client_->shop_items_.Find(m_curShopType)) {
    if (m_shopCostType != ECostType_None) break;
    if (New<ShopCounter>(m_curShopType)->PriceOf(good->guid_).costType == ECostType_PetSoul)
      m_shopCostType = ECostType_PetSoul;
  }
  data->ShowMoney = m_shopCostType != ECostType_None;
  if (!data->ShowMoney) m_shopCostType = ECostType_Coin;
  auto look = PubMethod::GetIconNameAndAtlas(m_shopCostType, -1);
  data->CostSpriteName = look.icon;
  data->CostAtlas = look.atlas;
  data->HadMoney = PubMethod::GetHadMoneyByType(m_shopCostType);
  return data;
}

void ShopSys::ShowMoneyTips(bool show) {
  auto tips = CommonTipsManager::GetInstance();
  if (!show) return tips->LetGo();
  Ref<GameObject> anchor = m_shopUI->TipsParent();
  if (!anchor) return;
  tips->showTips(anchor, PubMethod::GetItemNormalData(0, m_shopCostType, 0), anchor, 0);
}

// --- What the player does with the goods.

void ShopSys::OnBuyItem(Ref<ContentItemData> data) {
  m_counter = New<ShopCounter>(m_curShopType);
  m_counter->AskToBuy(data);
}
void ShopSys::OnRefresh() {
  m_counter = New<ShopCounter>(m_curShopType);
  m_counter->AskForNewGoods();
}

// --- Merchants who leave again.

void ShopSys::StartCountdown() {
  StopCountdown();
  if (getShopTimeCd(m_curShopType) < 1 || IsForever(m_curShopType)) return;
  m_iTimerId = TimerHelper::SetRepeatTimer({this, &ShopSys::UpdateTimer}, 1);
}

void ShopSys::UpdateTimer() {
  if (IsForever(m_curShopType)) return StopCountdown();  // since the player's new VIP level
  int seconds = getShopTimeCd(m_curShopType);
  if (seconds < 1) {
    Toast(3044);  // "The shop closes now"
    StopCountdown();
    return OnBack();
  }
  if (m_shopUI) m_shopUI->ShowCDTime(PubMethod::Span(seconds));
}

void ShopSys::StopCountdown() {
  m_iTimerId.Stop();
}

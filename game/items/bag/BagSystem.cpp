/*
 * Shows the player's items as a sorted, tabbed list with the details of one stack, and turns
 * touches into sales and other actions. BagSystemUI reports events to OnUIEvent, which changes the
 * tab or the chosen stack and calls Fill. Fill filters and ranks the bag's stacks, settles which
 * one is chosen, and hands cells and details back to the screen. Sales go out as text commands,
 * and the list is filled again when the server's answer arrives. Fill needs m_sysUI, so the screen
 * has to be made before it runs.
 */
#include "game/items/bag/BagSystem.h"

#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/PlayerRecords.h"
#include "engine/scene/Clock.h"
#include "game/appearance/outfits/FashionShowcase.h"
#include "game/core/Changes.h"
#include "game/core/VNDataMgr.h"
#include "game/core/VornCore.h"
#include "game/items/bag/BagSystemUI.h"
#include "game/items/bag/SaleItemDialogUI.h"
#include "game/items/runes/FuWenSysItemUI.h"
#include "game/native/config/ItemData.h"
#include "game/native/events/ActivityEvents.h"
#include "game/native/events/ItemEvents.h"
#include "game/native/events/PlayerEvents.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"
#include "game/ui/pubmethod/Prompts.h"
#include "game/ui/pubmethod/SystemTraits.h"
#include "game/ui/pubmethod/Templates.h"

using namespace GameClient;

// Follows two pointers without a check, so the item must have its config data attached.
const SItemData& RowOf(const GameItem& item) {
  return *item.item_data_->sitem_data_;
}

namespace {

// Ties the red tip of the bag's system type to a static check, which needs no BagSystem object to
// run.
const RedTip redTip(ELimitSystemType_BagSystem, &BagSystem::CheckShowRedTips);

// The level counts here: a gift whose need_level_ is above the player's does not pass, and so gets
// neither the front rank nor a mark.
bool CanOpen(const GameItem& item) {
  return BagSystem::IsGiftItem(RowOf(item), true);
}
// For these fragments item_effect_param2_ is the number that one piece takes: with 30 needed, a
// stack of 29 fails and one of 30 passes.
bool HasEnoughFragments(const GameItem& item) {
  return RowOf(item).item_type_ == EItemType_OtherFragment && item.count_ >= RowOf(item).item_effect_param2_;
}

// --- The order of the list: what comes first has the greater rank.

using Rank = std::array<int, 5>;

// Stamina first, then gifts that can be opened, then by quality and kind.
Rank RankAmongAll(const GameItem& item) {
  // Ranks are compared from the first number on, so a later one matters only when all before it
  // are equal. An openable gift of quality 1 starts {1, 1, 1} and comes before equipment of
  // quality 5, which starts {1, 0, 5}. A gift that the level still forbids gets 0 in the second
  // place and is ranked by quality like the rest.
  const SItemData& row = RowOf(item);
  if (row.item_effect_ == EItemEffect_PlayerPoint) return {2, 0, row.quality_level_, 0, item.count_};
  int kind = row.item_type_ == EItemType_Prop            ? 4
             : row.item_type_ == EItemType_Equipment     ? 3
             : row.item_type_ == EItemType_CardFragment  ? 2
             : row.item_type_ == EItemType_OtherFragment ? 1
                                                         : 0;
  // Kinds without a number of their own get 0 for the count too, so among equal quality they tie
  // and keep the bag's order.
  return {1, CanOpen(item), row.quality_level_, kind, kind ? item.count_ : 0};
}

// Stamina first, then gifts that can be opened and fragments that can be put together.
Rank RankInTab(const GameItem& item) {
  const SItemData& row = RowOf(item);
  // The last case turns a bool into 1 or 0, so the scale runs 3, 2, 1, 0.
  int urgency = row.item_effect_ == EItemEffect_PlayerPoint ? 3
                : CanOpen(item)                             ? 2
                                                            : HasEnoughFragments(item);
  // The sid is negated because greater ranks come first: of two stacks alike in all else, sid 101
  // gives -101 and stands before sid 102 with -102.
  return {urgency, row.quality_level_, item.count_, -row.item_sid_, 0};
}

Ref<BagItemBoxData> CellOf(const GameItem& item) {
  auto cell = New<BagItemBoxData>();
  // Marks a cell when something can be done with it at once, be it fragments to put together or a
  // gift to open.
  cell->IsDebrisEnough = HasEnoughFragments(item) || CanOpen(item);
  cell->ItemNormalData = PubMethod::GetSaleDialogData(item.item_id_)->ItemNormalData;
  // ItemId is the stack's id, which the cell reports when touched and which Fill compares with
  // m_curShowId. ItemSid is the id of the config row, so the two must not be swapped.
  cell->ItemNormalData->ItemId = item.item_id_;
  cell->ItemNormalData->ItemSid = RowOf(item).item_sid_;
  return cell;
}

// May be null; CheckShowRedTips and GetShownItems test it before they walk the items.
Ref<GameItemBag> Bag() {
  return game_client_->item_bag_;
}

}  // namespace

BagSystem::BagSystem() : SubSysBase(ESubSys::BAG), m_showcase(New<FashionShowcase>()) {}

// The effect decides what is a gift, not the item type. Without checkCanOpen the level is ignored;
// with it, need_level_ 10 refuses a player of level 9 and admits one of level 10.
bool BagSystem::IsGiftItem(const SItemData& item, bool checkCanOpen) {
  switch (item.item_effect_) {
    case EItemEffect_RuneBox:
    case EItemEffect_WingGift:
    case EItemEffect_FashionGift:
    case EItemEffect_GiftBox:
      break;
    default:
      return false;
  }
  return !checkCanOpen || game_client_->player_->player_level_ >= item.need_level_;
}

bool BagSystem::CheckShowRedTips() {
  if (!Bag()) return false;
  for (auto [id, item] : Bag()->items_) {
    // One openable gift is enough. Fragments that could be put together do not raise this tip,
    // though their cells are marked.
    if (CanOpen(*item)) return true;
  }
  return false;
}

// --- Coming and leaving.

void BagSystem::RegisterHandler() {
  SubSysBase::RegisterHandler();
  On(ServerEvents::HandleUseItem, &BagSystem::UseItemInfo);
  On(ServerEvents::HandleSellItem, &BagSystem::OnSold);
  On(ServerEvents::HandleSynthEquip, &BagSystem::OnComposed);
  On(ServerEvents::handleUseRuneBox, &BagSystem::OnRuneBox);
  On(ServerEvents::handleUseGiftBox, &BagSystem::OnGiftBox);
  On(ServerEvents::HandleBuyItem, &BagSystem::OnBought);
  On(ServerEvents::HandlePlayerLevelUpCmd, &BagSystem::OnLevelUp);
  On(ServerEvents::HandleAddFrameIconCmd, &BagSystem::OnFrameIcon);
}

void BagSystem::EnterSys(double time, Ref<ChangeSysPara> changeSysPara) {
  SubSysBase::EnterSys(time, changeSysPara);
  m_rewardData = List<Ref<FuWenSysItemData>>::New();
  // A change meant for another system gets no screen; only the rune list has been renewed by then.
  if (!changeSysPara || changeSysPara->m_targetSys != ESubSys::BAG) return;
  m_sysGO = PubMethod::OnScreen("BagSys/BagSystemRoot");
  auto box = PubMethod::Template("BagSys/Panel_ItemBox");
  // Without the root or the cell template there is nothing to build on, so it goes back before
  // m_sysUI is made.
  if (!m_sysGO || !box) return PubMethod::NormalBackToLastSysCall();
  // The constructor feigns a click on the current tab and so calls OnUIEvent before m_sysUI is
  // assigned. ShowTab then returns at once because that tab is already the current one.
  m_sysUI = New<BagSystemUI>(m_sysGO, box, ToInt(m_curSysType),
                             Callback<BagSysEventType, Value>{this, &BagSystem::OnUIEvent});
  // Comes after m_sysUI is set, since Fill uses it without a check.
  Follow(m_sysGO, {this, &BagSystem::Fill});
}

void BagSystem::ExitSys() {
  SubSysBase::ExitSys();
  m_showcase->Hide();
  // The member is emptied before the object is destroyed, so nothing that runs during the
  // destruction finds it here.
  if (m_sysGO) std::exchange(m_sysGO, nullptr)->DestroyNow();
  m_sysUI = nullptr;
}

// --- The list.

void BagSystem::OnUIEvent(BagSysEventType eventType, Value para) {
  switch (eventType) {
    case BagSysEventType::Back:
      return PubMethod::NormalBackToLastSysCall();
    case BagSysEventType::LeftBtnOne:
      return Sell();
    case BagSysEventType::LeftBtnTwo:
      return Act();
    case BagSysEventType::AllItem:
      return ShowTab(BagSysType::All);
    case BagSysEventType::Equip:
      return ShowTab(BagSysType::Equip);
    case BagSysEventType::Props:
      return ShowTab(BagSysType::Props);
    case BagSysEventType::CardDebris:
      return ShowTab(BagSysType::CardDebris);
    case BagSysEventType::Debris:
      return ShowTab(BagSysType::Debris);
    case BagSysEventType::BagItem:
      // The value is a stack id, not a place in the list. Touching a stack makes it the player's
      // own choice, which allows the Enter key in the details, and clears the time noted for a
      // used-up stack.
      m_curShowId = para.As<int>();
      m_isChosen = true;
      m_usedUpAt = -1;
      return Fill();
  }
}

void BagSystem::ShowTab(BagSysType tab) {
  if (m_curSysType == tab) return;
  m_curSysType = tab;
  // Forgetting the stack first keeps Fill from taking its absence in the new tab for being used
  // up.
  m_curShowId = -1;
  if (!m_sysUI) return;  // it chooses its tab while it is made
  Fill();
  m_sysUI->ToStart();
}

bool BagSystem::IsInTab(const GameItem& item) const {
  if (m_curSysType == BagSysType::All) return true;
  switch (RowOf(item).item_type_) {
    case EItemType_Equipment:
      return m_curSysType == BagSysType::Equip;
    case EItemType_Prop:
    case EItemType_GiftBag:
    case EItemType_GiftBagKey:
      return m_curSysType == BagSysType::Props;
    case EItemType_CardFragment:
    case EItemType_AllCardFragment:
      return m_curSysType == BagSysType::CardDebris;
    case EItemType_OtherFragment:
      return m_curSysType == BagSysType::Debris;
    default:
      return false;
  }
}

List<BagSystem::Stack> BagSystem::GetShownItems() const {
  std::vector<std::pair<Rank, Stack>> shown;
  if (Bag()) {
    for (auto [id, item] : Bag()->items_) {
      if (IsInTab(*item)) {
        // The rank is worked out once per stack and kept beside it, so sorting does not compute it
        // again for each comparison.
        shown.emplace_back(m_curSysType == BagSysType::All ? RankAmongAll(*item) : RankInTab(*item), item);
      }
    }
  }
  // Stable, so stacks of equal rank keep the order in which the bag gave them.
  std::stable_sort(shown.begin(), shown.end(),
                   [](const auto& one, const auto& other) { return one.first > other.first; });
  auto items = List<Stack>::New();
  for (const auto& [key, item] : shown) items.Add(item);
  return items;
}

void BagSystem::Fill() {
  auto items = GetShownItems();
  // Reads m_curShowId anew at each call. The search further down therefore finds the replacement
  // once the id has been changed.
  auto isChosen = [this](const Stack& item) { return item->item_id_ == m_curShowId; };
  if (items.FindIndex(isChosen) < 0) {
    // A valid id that is no longer listed means the stack went away, and the time is noted. With
    // -1 nothing was chosen before, so nothing is noted.
    if (m_curShowId >= 0) m_usedUpAt = Clock::UnscaledTime();
    // If stack 7 is gone and stack 9 now leads the list, 9 is shown, but not as the player's
    // choice. An empty list gives -1.
    m_curShowId = items.Count() ? items[0]->item_id_ : -1;
    m_isChosen = false;
  }
  auto cells = List<Ref<BagItemBoxData>>::New();
  for (auto item : items) cells.Add(CellOf(*item));
  // The panel is cleared first and filled only if a stack is found, so an empty tab shows no old
  // details.
  m_sysUI->HideLeftPanel();
  if (auto chosen = items.Find(isChosen)) ShowDetails(*chosen);
  m_sysUI->SetData(m_curShowId, false, CheckShowRedTips(), cells);
}

void BagSystem::ShowDetails(const GameItem& item) {
  static constexpr int names[] = {135, 134, 133};  // of what can be done, by show_type_
  const SItemData& row = RowOf(item);
  auto data = New<BagLeftPanelData>();
  data->ItemNormalData = CellOf(item)->ItemNormalData;
  data->Cotent1 = PubMethod::GetEquipEffectStringUseForDialog(item.item_data_->itemDesc_);
  data->Cotent2 = item.item_data_->itemOtherDesc_;
  data->SalePrice = static_cast<int>(row.sell_coin_);
  // show_type_ 0, 1 and 2 pick texts 135, 134 and 133; anything above 2 is treated as 2, which
  // keeps the index inside the array.
  data->LeftBtn2Name = Lang(names[std::min<int>(row.show_type_, 2)]);
  data->IsChosen = m_isChosen;
  data->UseLevel = Str(std::max<int>(row.need_level_, 1));
  m_sysUI->SetLeftPanelData(data);
}

void BagSystem::Sell() {
  auto data = PubMethod::GetSaleDialogData(m_curShowId);
  if (!data) return;
  auto answer = [](DialogEventType, Value result) {
    // Closing the dialog reports an empty value, so only the sale button gets past this test.
    if (!result.Is<Ref<SaleReturnData>>()) return;
    auto sold = result.As<Ref<SaleReturnData>>();
    VornCore::HandleGMCmd(Str("sellItem ", sold->SaleItemId, " ", sold->SaleCount));
  };
  PublicDialogSys::GetInstance()->ShowSaleItemDialog(data, {this, answer});
}

// --- Results that change the list.

void BagSystem::OnSold() {
  Fill();
  // Must follow Fill, which notes a time when the sold stack has left the list.
  m_usedUpAt = -1;  // nobody touched the button of what was sold
  // If the dialog is still open, it is given fresh data for the stack that is shown now.
  if (PublicDialogSys::GetInstance()->GetSaleItemDialogShow()) Sell();
}
void BagSystem::OnLevelUp(Ref<FromServerData> fsData) {
  PubMethod::ShowPlayerLevelUp(fsData, {this, [](bool toLobby) {
                                          if (toLobby) PubMethod::ToLobby(true);
                                        }});
}

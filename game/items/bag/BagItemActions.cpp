// What BagSystem does with the chosen item: using it, opening it, putting it together.
#include "abi/ActivityEnums.h"
#include "abi/CommonRecords.h"
#include "abi/ExpeditionResults.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/ItemResults.h"
#include "abi/PlayerRecords.h"
#include "engine/base/Math.h"
#include "engine/scene/Clock.h"
#include "game/appearance/outfits/FashionSys.h"
#include "game/core/VornCore.h"
#include "game/items/bag/BagSystem.h"
#include "game/items/bag/SaleItemDialogUI.h"
#include "game/items/bag/SelectRewardDialog.h"
#include "game/items/runes/FuWenSysItemUI.h"
#include "game/items/shops/ShopSys.h"
#include "game/items/shops/ShopSysPara.h"
#include "game/native/config/BattleData.h"
#include "game/native/config/ClientData.h"
#include "game/native/config/ItemData.h"
#include "game/native/config/PlayerData.h"
#include "game/native/import/Player.h"
#include "game/native/model/GameItemBag.h"
#include "game/native/model/RuneBag.h"
#include "game/pve/expedition/ExpeditionSys.h"
#include "game/pve/preparation/FullExpReminder.h"
#include "game/tools/SettingSysPara.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/AskToSpend.h"
#include "game/ui/dialogs/CompositeDialog.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/dialogs/ResourcesLackSys.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Navigation.h"

using namespace GameClient;

namespace {

// What a reset item gives back, by its first parameter.
struct Reset {
  int kind;
  ELimitSystemType system;
  // name is the number of the text that names the system when it isn't open; counter goes to both
  // getDailyExtendCount and getUserFieldInfo.
  int name, counter;  // the counter of the resets bought today
};
constexpr int expedition = ExpeditionResult::itemResetsIt;
constexpr Reset resets[] = {{expedition, ELimitSystemType_Expedition, 154, ExpeditionResult::scene},
                            {2, ELimitSystemType_SkillActivityNoPhysic, 155, 514101},
                            {3, ELimitSystemType_SkillActivityNoMgic, 156, 514201},
                            {4, ELimitSystemType_SkillActivityNoMan, 157, 514301},
                            {5, ELimitSystemType_EquipActivity, 158, 120101}};

bool HasHeadFrame(int frame) {
  for (int i = 0; i < ClientImport::getGainedFrameIconCount(Me()); ++i) {
    if (ClientImport::getGainedFrameIconIDAtIndex(Me(), i) == frame) return true;
  }
  return false;
}

}  // namespace

// The stack picked in the bag, or null while there is no item bag; callers test for null before
// using it.
BagSystem::Stack BagSystem::Chosen() const {
  return game_client_->item_bag_ ? game_client_->item_bag_->getGameItem(m_curShowId) : nullptr;
}

void BagSystem::Act() {
  // The values of show_type_ in an item's row, 0 to 2 in this order, so the names can't change
  // places.
  enum { Compose, Use, Source };
  constexpr double untilNext = 0.6;
  Stack item = Chosen();
  // A further quick touch was for what is used up, not for what took its place.
  if (!item || Clock::UnscaledTime() < m_usedUpAt + untilNext) return;
  const SItemData& row = RowOf(*item);
  if (row.show_type_ == Compose) ComposeItem(*item);
  if (row.show_type_ == Use) UseItem(*item);
  if (row.show_type_ == Source && row.item_sid_) {
    PublicDialogSys::GetInstance()->ShowGetPathDialog(row.item_sid_);
  }
}

// --- Requests.

void BagSystem::UseOne() {
  // m_curShowId is the id of the bag's entry, while the command takes the sid, hence the lookup.
  // It uses one, and the last 0 stands where ChooseGifts writes how many gifts were picked.
  VornCore::HandleGMCmd(Str("useItem ", PubMethod::GetSIdById(m_curShowId), " 1 0"));
}

void BagSystem::AskAndUseOne(int text) {
  Ask(Lang(text), {this, &BagSystem::UseOne});
}

// With a limitCount of 1 there is nothing to choose and the use goes ahead; otherwise a window
// asks for the count first. Both ways end in useSome, so its handling of experience items holds
// for either.
void BagSystem::UseMultipleItem(int limitCount) {
  auto data = PubMethod::GetSaleDialogData(m_curShowId);
  if (!data) return;
  auto useSome = [this](int item, int count) {
    auto use = [=] { VornCore::HandleGMCmd(Str("useItem ", item, " ", count, " 0")); };
    auto row = getItemData(item)->sitem_data_;
    // For experience the command is handed to RemindOfFullExp as a callback instead of being sent
    // here; VIP experience doesn't take this way.
    if (row->item_effect_ == EItemEffect_AddExp) return RemindOfFullExp(145, {this, use});
    use();
  };
  if (limitCount == 1) return useSome(PubMethod::GetSIdById(m_curShowId), 1);
  auto answer = [useSome](DialogEventType, Value result) {
    // An answer that carries no SaleReturnData has no count, so nothing is used.
    if (!result.Is<Ref<SaleReturnData>>()) return;
    auto chosen = result.As<Ref<SaleReturnData>>();
    useSome(chosen->SaleItemId, chosen->SaleCount);
  };
  PublicDialogSys::GetInstance()->ShowSaleItemDialog(data, {this, answer}, limitCount, false,
                                                     data->ItemNormalData->ItemCount, 1);
}

// --- Using.

void BagSystem::UseItem(const GameItem& item) {
  const SItemData& row = RowOf(item);
  // A level equal to need_level_ is enough: for an item from level 20 on, 20 passes and 19 only
  // gets the message.
  if (row.need_level_ > game_client_->player_->player_level_) {
    // "From level {0} on", "you can use it"
    return Toast(Str(Lang(148, {static_cast<int>(row.need_level_)}), Lang(149)));
  }
  // Effects with a case need a check, a question, a count or another screen; the rest are used
  // singly without asking.
  switch (row.item_effect_) {
    case EItemEffect_PlayerRename:
      GoTo(New<SettingSysPara>(true));
      return;
    case EItemEffect_RefreshShop: {
      int shop = row.item_effect_param1_;
      if (!ShopSys::IsShopAvailable(shop))
        return Toast(Str(Lang(150), ShopSys::GetShopName(shop), Lang(151)));  // "Now the", "can't be used"
      GoTo(New<ShopSysPara>(true, shop));
      return;
    }
    case EItemEffect_AddVipExp:
    case EItemEffect_AddExp:
      return UseMultipleItem(PubMethod::Owned(row.item_sid_));
    case EItemEffect_ResetScene:
      return UseResetItem(item);
    case EItemEffect_RuneBox:
      return UseRuneBox(item);
    case EItemEffect_GiftBox:
      return UseGiftBox(item);
    case EItemEffect_HeadFrame:
      if (HasHeadFrame(row.item_effect_param1_)) return Toast(10219);  // "You have this frame already"
      m_rewardData.Clear();
      return UseOne();
    default:
      return UseOne();
  }
}

// Looks up the item's first parameter in resets; one that isn't listed is used without further
// checks. A listed one must have its system open, and in some cases the player is asked first.
void BagSystem::UseResetItem(const GameItem& item) {
  const SItemData& row = RowOf(item);
  auto reset = std::find_if(std::begin(resets), std::end(resets),
                            [&](const Reset& reset) { return reset.kind == row.item_effect_param1_; });
  if (reset == std::end(resets)) return UseOne();
  // "isn't open yet"
  if (!PubMethod::CheckSysOpen(reset->system)) return Toast(Str(Lang(reset->name), Lang(159)));
  if (getDailyExtendCount(reset->counter) >= row.item_effect_param2_) {
    Toast(160);  // "No more of these today"
    return UseOne();
  }
  if (reset->kind == expedition) {
    return ExpeditionSys::GetExpeditionRemain() >= 1 ? AskAndUseOne(153) : UseOne();
  }
  // Both are passed to the call below to be filled. Only challenges decides: 0 uses the item
  // directly, any other number asks first.
  std::uint8_t score = 0, challenges = 0;
  getUserFieldInfo(reset->counter, score, challenges);
  return challenges ? AskAndUseOne(152) : UseOne();
}

void BagSystem::UseRuneBox(const GameItem& item) {
  // OnRuneBox adds to the end of this list, so runes still waiting from an earlier box would
  // otherwise come before the new ones.
  m_rewardData.Clear();
  if (PubMethod::Owned(RowOf(item).item_sid_) == 1) return UseOne();
  auto runes = game_client_->rune_bag_;
  // Runes that are worn take room as well as those in the bag: a limit of 200 with 150 stored and
  // 30 worn leaves 20.
  int room =
      TruncateToInt(getGlobalVar("GV_RuneBagMaxNum")) - runes->runes_.Count() - runes->equip_runes_.Count();
  if (room <= 0) return Toast(136);  // "The bag of runes is full"
  UseMultipleItem(std::min(room, mostBoxes));
}

void BagSystem::UseGiftBox(const GameItem& item) {
  const SItemData& row = RowOf(item);
  // most caps the boxes opened in one go; key is the sid of the item that opens them, 0 when none
  // is needed.
  int most = std::min(mostBoxes, PubMethod::Owned(row.item_sid_)), key = row.item_effect_param2_;
  if (row.gift_sel_num_ >= 1) return ChooseGifts(item);
  if (key == 0) return UseMultipleItem(most);
  if (key < 0) return;
  // The count can't pass the number of keys: 3 keys for 8 boxes allow 3 at most.
  if (int keys = PubMethod::Owned(key)) return UseMultipleItem(std::min(keys, most));
  auto needed = getItemData(key);
  // "It takes {0} to open it"
  if (needed && row.item_type_ != EItemType_GiftBag) return Toast(Lang(164, {needed->itemName_}));
  // Reached when the player has no key and the box is an EItemType_GiftBag, or when the key has no
  // record; in the second case OfferKey returns at once.
  OfferKey(key);
}

void BagSystem::ChooseGifts(const GameItem& item) {
  const SItemData& row = RowOf(item);
  // The window answers later, so the sid is copied into the callback; a reference to the row or
  // the stack might not outlive the wait.
  auto use = [sid = row.item_sid_](List<int> selects, int count) {
    if (!selects || !selects.Count()) return Toast(146);  // "Choose a reward first"
    // The number of picks goes before their indexes: two boxes of sid 501 with picks 0 and 3 give
    // "useItem 501 2 2 0 3".
    Text command = Str("useItem ", sid, " ", count, " ", selects.Count());
    for (int index : selects) command = Str(command, " ", index);
    VornCore::HandleGMCmd(command);
  };
  auto gifts = PubMethod::GetItemNormalDataList(getAllDropItemCell(row.item_effect_param1_));
  SelectRewardDialog::GetInstance()->Show(gifts, row.gift_sel_num_, item.count_, {this, use});
}

// --- Keys of gift boxes.

void BagSystem::OfferKey(int key) {
  auto needed = getItemData(key);
  if (!needed) return;
  const SItemData& row = *needed->sitem_data_;
  auto paidWith = static_cast<ECostType>(row.cost_type_);
  // "The key is missing", "Cancel", "Buy"
  auto ask = ResourcesLackSys::Asks(
      7, {Str("[ffdc5a]", needed->sitem_data_->cost_value_, "[-]"), needed->itemName_},
      {PubMethod::GetIconNameAndAtlas(paidWith, 0).icon}, Lang(161), "buyGiftBagKey", Lang(162), Lang(163));
  // The callback runs this method again with the same key, so the record and its price are read
  // anew; the purchase is sent only in a pass where AskToSpend returns true.
  if (AskToSpend({"key", ask}, Terms().Take(paidWith, row.cost_value_), {this, [=, this] { OfferKey(key); }}))
    VornCore::HandleGMCmd(Str("buyItem ", row.item_sid_, ", 1"));
}

// --- Putting fragments together.

void BagSystem::ComposeItem(const GameItem& item) {
  auto data = PubMethod::GetCompositeData(m_curShowId);
  if (!data) return;
  bool isFashion = RowOf(item).item_effect_ == EItemEffect_CompoundGeneralFashion;
  constexpr int isOwned = 10839;
  if (isFashion && FashionSys::IsOwned(RowOf(item).item_effect_param1_)) return Toast(isOwned);
  auto answer = [this, data, isFashion](bool isCenter, int count) {
    // Looked up again, because the stack may be gone or another one chosen by the time the window
    // answers.
    Stack item = Chosen();
    if (!isCenter || !item) return;
    const SItemData& row = RowOf(*item);
    // The price is worked out as a double: 3000 pieces at 1000000 coins come to 3000000000, more
    // than a 32-bit int holds. General fashion takes no coins here.
    auto terms = Terms()
                     .Need(!data->NoCount, Lang(147))  // "Not enough fragments"
                     .Take(ECostType_Coin, isFashion ? 0 : 1.0 * count * row.cost_coin_);
    if (terms.TellLack()) return;
    VornCore::HandleGMCmd(Str(CompositeDialog::CommandToMake(row, count), " ", row.item_sid_));
  };
  if (isFashion) {
    data->ItemData->RewardType = ERewardType_GeneralFashion;
    CompositeDialog::GetInstance()->ShowFashion(data, {this, answer});
  } else {
    CompositeDialog::GetInstance()->Show(data, {this, answer});
  }
}

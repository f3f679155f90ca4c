// How BagSystem presents what came of using an item.
#include "abi/AppearanceRecords.h"
#include "abi/CommonRecords.h"
#include "abi/ItemEnums.h"
#include "abi/ItemRecords.h"
#include "abi/ItemResults.h"
#include "game/appearance/outfits/FashionShowcase.h"
#include "game/items/bag/BagSystem.h"
#include "game/items/runes/FuWenSysItemUI.h"
#include "game/native/Client.h"
#include "game/native/config/AppearanceData.h"
#include "game/native/config/ItemData.h"
#include "game/native/model/RuneBag.h"
#include "game/ui/Say.h"
#include "game/ui/dialogs/CompositeDialog.h"
#include "game/ui/dialogs/RewardBoxDialogUIMgr.h"
#include "game/ui/dialogs/RewardItemTapDialog.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Prompts.h"

using namespace GameClient;

// Tells the player what using the item brought, going by the effect in its record. An unknown item
// or an effect without a case says nothing.
void BagSystem::UseItemInfo(int itemID, int count) {
  auto item = getItemData(itemID);
  if (!item) return;
  int value = item->sitem_data_->item_effect_param1_;
  switch (item->sitem_data_->item_effect_) {
    // The wings have a record of their own, so the cell is filled by hand from that.
    case EItemEffect_WingGift: {
      auto wings = getWingsData(value);
      if (!wings) return;
      auto data = New<ItemNormalData>();
      data->UseAtlas = PubMethod::GetAtlasByAtlasName(wings->atlas_);
      data->ItemIcon = wings->icon_;
      data->ItemName = wings->name_;
      data->ItemCount = 1;
      data->QualityBgName = PubMethod::GetQualityBGName(12, 0, false);
      return RewardItemTapDialog::GetInstance()->SetRewardItems({data});
    }
    case EItemEffect_AddVipExp:
      // value is what a single item gives: 3 items of 50 show 150.
      return Toast(Str(Lang(138), count * value));  // "VIP experience +"
    case EItemEffect_AddExp:
      return Toast(Str(Lang(139), count * value));  // "Experience +"
    case EItemEffect_ResetScene:
      // Values 1 to 5 pick the texts 140 to 144; any other leaves the text empty.
      return Toast(value >= 1 && value <= 5 ? Lang(139 + value) : "");  // "Experience +"
    case EItemEffect_HeadFrame:
      return Toast(10218);  // "You have a new frame"
    default:
      return;
  }
}

// Only a failure is announced here; a purchase that went through passes without a message.
void BagSystem::OnBought(int, int code) {
  if (code != ItemPurchase::Bought) Toast(137);  // "It couldn't be bought"
}

void BagSystem::OnGiftBox(List<Ref<PlayerReward>> rewards) {
  if (rewards) RewardBoxDialogUIMgr::GetInstance()->ShowDialog(rewards, true);
}

// --- Runes, ten at a time.

void BagSystem::OnRuneBox(List<int> runes) {
  CompositeDialog::GetInstance()->Destroy();
  for (int id : runes) {
    // Added behind what the list already holds; ShowRewardDialog takes them off the front.
    m_rewardData.Add(New<FuWenSysItemData>(game_client_->rune_bag_->GetRuneInst(id), false));
  }
  ShowRewardDialog(true);
}

// Moves up to ten runes from the front of m_rewardData onto a page. The dialog's callback comes
// back here for the next page, without animation: 23 runes make pages of 10, 10 and 3, and the
// fourth call finds the list empty and ends the chain.
void BagSystem::ShowRewardDialog(bool playAnim) {
  constexpr int runesOfPage = 10;
  auto page = List<Ref<FuWenSysItemData>>::New();
  while (m_rewardData.Count() && page.Count() < runesOfPage) {
    page.Add(m_rewardData[0]);
    m_rewardData.RemoveAt(0);
  }
  if (!page.Count()) return;
  RewardBoxDialogUIMgr::GetInstance()->ShowDialog(page, playAnim,
                                                  {this, [this] { ShowRewardDialog(false); }});
}

// --- What was put together.

void BagSystem::OnComposed(int sid, int kind, int count) {
  CompositeDialog::GetInstance()->Destroy();
  // General fashion has its own showcase, so it skips the reward window and the sound below.
  if (kind == EItemEffect_CompoundGeneralFashion) return m_showcase->Show(sid);
  // Whatever is neither wings nor fashion counts as an item.
  int type = kind == EItemEffect_CompoundWing      ? ERewardType_Wing
             : kind == EItemEffect_CompoundFashion ? ERewardType_Fashion
                                                   : ERewardType_Item;
  auto reward = PlayerReward::Of(type, sid, count);
  RewardItemTapDialog::GetInstance()->SetRewardItems({PubMethod::GetItemNormalData(reward)});
  PubMethod::PlaySound(AudioType::EquipComposite);
}

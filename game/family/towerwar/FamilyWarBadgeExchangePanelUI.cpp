/*
 * Shows a list of exchanges, each giving one item for another, and reports the player's choice.
 * Configuration rows become data objects with a cost and a gain, and the panel pours these into
 * pooled rows, telling each row its position in the list. A press on a row's button goes back to
 * FamilyWarSys with that position, and nothing is exchanged here. Whether a button looks usable is
 * worked out from the item bag while the list is filled, so the list must be set again after the
 * bag changes.
 */
#include "game/family/towerwar/FamilyWarBadgeExchangePanelUI.h"

#include "abi/CommonRecords.h"
#include "abi/FamilyWarRecords.h"
#include "game/family/towerwar/FamilyWarSys.h"
#include "game/native/Client.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/CellsOf.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Templates.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UsableButton.h"

using namespace GameClient;

// Cost and gain begin as empty rewards, so that with a null row both still point to something and
// guid stays 0. With a row, both are replaced.
FamilyWarBadgeExchangeData::FamilyWarBadgeExchangeData(const Ref<SFamilyWar_TransConf>& row)
    : costItem(New<PlayerReward>()), gainItem(New<PlayerReward>()) {
  if (!row) return;
  guid = row->TempID;
  costItem = PlayerReward::Of(row->SrcItemType, row->SrcItemID, row->SrcItemCount);
  gainItem = PlayerReward::Of(row->DstItemType, row->DstItemID, row->DstItemCount);
}
bool FamilyWarBadgeExchangeData::Enough() const {
  // Having exactly the cost is enough: with a cost of 5, a bag holding 5 passes and one holding 4
  // does not. The bag is asked at every call, so the answer is as fresh as the bag.
  return game_client_->item_bag_->getItemCount(costItem->reward_id_) >= costItem->reward_count_;
}

FamilyWarBadgeExchangeItemUI::FamilyWarBadgeExchangeItemUI(Ref<GameObject> row) : UIBase(row) {
  // Makes an item icon from the shared prefab under the named place and has its tips shown while
  // it is held. ItemPos1 takes the cost and ItemPos2 the gain.
  auto icon = [&](const char* place) {
    auto item =
        New<ItemNormalUI>(PubMethod::GetInstanceGObyPath("SharePrefab/RewardItemPrefab", row->Find(place)));
    ShowTipsWhileHeld(item, row);
    return item;
  };
  m_item1 = icon("ItemPos1");
  m_item2 = icon("ItemPos2");
}
// Runs at every fill, because a pooled row may stand for another entry than before. The handler
// copies index, so a press reports the position given at the latest fill.
void FamilyWarBadgeExchangeItemUI::Bind(int index, const Ref<FamilyWarSys>& callback) {
  VNCommonFunc::ChangeBtnMsg(m_root->Find("Btn_Exchange"), {this, [=] { callback->OnExchange(index); }});
}
void FamilyWarBadgeExchangeItemUI::SetData(const Ref<ItemNormalData>& cost, const Ref<ItemNormalData>& gain) {
  m_item1->Show(cost);
  m_item2->Show(gain);
  // The names are hidden after both Show calls, so the row ends up without names whatever Show
  // does with them.
  m_item1->HideItemName();
  m_item2->HideItemName();
}
// Changes only the look of the button. OnExchange can therefore still arrive for a row that the
// player can't pay for, and the receiver has to be ready for it.
void FamilyWarBadgeExchangeItemUI::SetBtnEnable(bool enable) {
  LookUsable(m_root->Find("Btn_Exchange"), enable);
}

FamilyWarBadgeExchangePanelUI::FamilyWarBadgeExchangePanelUI(Ref<GameObject> root, Ref<FamilyWarSys> callback)
    : UIBase(root),
      m_callback(callback),
      m_item1(New<ItemNormalUI>(root->Find("Item1"))),
      m_item2(New<ItemNormalUI>(root->Find("Item2"))),
      m_rows(CellsOf<FamilyWarBadgeExchangeItemUI>(root->Find("Items"),
                                                   "FamilyWar/FamilyWarBadgeExchangeItem")) {
  VNCommonFunc::AddBtnMsg(root, "Btn_Back", {this, [=] { callback->OnBack(); }});
}

void FamilyWarBadgeExchangePanelUI::SetExchangeList(const List<Ref<FamilyWarBadgeExchangeData>>& list,
                                                    bool reposition) {
  // The lambda counts the rows itself, which is why it is mutable: the first row it fills gets 0,
  // the third gets 2. The numbers match the list as long as the rows are filled in list order.
  auto fill = [&, index = 0](FamilyWarBadgeExchangeItemUI& row,
                             const Ref<FamilyWarBadgeExchangeData>& data) mutable {
    row.Bind(index++, m_callback);
    row.SetData(PubMethod::GetItemNormalData(data->costItem), PubMethod::GetItemNormalData(data->gainItem));
    row.SetBtnEnable(data->Enough());
  };
  // Both ways use the same fill, and only one of them runs, so the count starts at 0 either way.
  reposition ? m_rows.Show(list, fill) : m_rows.Update(list, fill);
}

void FamilyWarBadgeExchangePanelUI::SetBottom(const Ref<ItemNormalData>& first,
                                              const Ref<ItemNormalData>& second) {
  // A null entry switches its icon off and skips Show. The icon is switched on again as soon as
  // there is data, so the same panel can go from one item to two and back.
  auto show = [](const Ref<ItemNormalUI>& icon, const Ref<ItemNormalData>& data) {
    icon->BoxGO()->SetActive(static_cast<bool>(data));
    if (data) icon->Show(data);
  };
  show(m_item1, first);
  show(m_item2, second);
}

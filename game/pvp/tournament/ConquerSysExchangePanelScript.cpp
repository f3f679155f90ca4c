/*
 * Fills the exchange panel. show() gives each offer a row, passes a click on it to IConquerSys
 * with the offer's item_sid_, and gathers the distinct costs on the way. ShowOwned reads that
 * gathered list to write the player's own counts, so it is handed to Follow only after the rows
 * have been filled. The rows hand ShowUsable to Follow in the same way, so that a button's look
 * can change without another show().
 */
#include "game/pvp/tournament/ConquerSysExchangePanelScript.h"

#include "abi/CommonRecords.h"
#include "engine/ui/Label.h"
#include "game/core/Changes.h"
#include "game/core/VornCore.h"
#include "game/native/Client.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/CellsOf.h"
#include "game/ui/Price.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/CommonTipsManager.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/widgets/ItemNormalUI.h"
#include "game/ui/widgets/UsableButton.h"

using namespace VNCommonFunc;

// --- A row.

ConquerExchangeItemUI::ConquerExchangeItemUI(Ref<GameObject> root)
    : m_root(root),
      m_cost(New<ItemNormalUI>(root->Find("ItemGrid_0"))),
      m_reward(New<ItemNormalUI>(root->Find("ItemGrid_1"))) {
  for (const auto& icon : {m_cost, m_reward}) ShowTipsWhileHeld(icon);
  // m_profile is read at the click, not here, so a row that is filled again offers its present
  // article. Until SetData has run there is none to read.
  AddBtnMsg(root, "Btn", {this, [this] { OnExchange(m_profile->item_sid_); }});
}

void ConquerExchangeItemUI::ShowUsable() {
  LookUsable(m_root->Find("Btn"), CanPay(*m_profile->cost_items_), "button4");
}

void ConquerExchangeItemUI::Fill(const Ref<ItemNormalUI>& icon, const char* label,
                                 const Ref<GameClient::PlayerReward>& thing) {
  auto data = PubMethod::GetItemNormalData(thing);
  if (!data) return;
  icon->Show(data);
  icon->nameAndCountShow(false);
  Widgets::SetText(m_root, label, Str(data->ItemName, "*", data->ItemCount, " "));
}

void ConquerExchangeItemUI::SetData(Ref<ConquerShopInfo> profile) {
  m_profile = profile;
  Fill(m_cost, "Label_Description_0", profile->cost_items_);
  Fill(m_reward, "Label_Description_2", profile->reward_items_);
  Follow(m_root, {this, &ConquerExchangeItemUI::ShowUsable});
}

// --- The shop.

ConquerSysExchangePanelScript::ConquerSysExchangePanelScript(Ref<IConquerSys> calls)
    : UIBase("ConquerSys/ConquerSysExchangePanel"),
      m_calls(calls),
      m_items(
          CellsOf<ConquerExchangeItemUI>(m_root->Find("RewardList"), "ConquerSys/ConquerSysExchangeItem")) {
  AddBtnMsg(m_root, "Button_Back", {this, [this] { Enable(false); }});
}

void ConquerSysExchangePanelScript::show(const Rows& data) {
  m_tempCostList.Clear();
  m_items.Show(data, [this](ConquerExchangeItemUI& item, const Ref<ConquerShopInfo>& row) {
    item.OnExchange = {this, [this](int id) { m_calls->OnClickExchangeBtn(id); }};
    item.SetData(row);
    const auto& cost = row->cost_items_;
    // Amounts are not compared: costs of 5 and 20 of the same thing make one entry, the first
    // row's.
    bool isKnown = m_tempCostList.FindIndex([&](auto& one) {
      return one->reward_id_ == cost->reward_id_ && one->reward_type_ == cost->reward_type_;
    }) >= 0;
    if (!isKnown) m_tempCostList.Add(cost);
  });
  Enable(true);
  Follow(m_root, {this, &ConquerSysExchangePanelScript::ShowOwned});
}

void ConquerSysExchangePanelScript::ShowOwned() {
  constexpr int shown = 2;
  for (int i = 0; i < shown; ++i) {
    auto slot = m_root->Find(Str("RewardItem", i));
    // A slot without a cost gets null and is hidden: with one distinct cost, RewardItem1 goes. A
    // third cost would have no slot.
    auto data = i < m_tempCostList.Count() ? PubMethod::GetItemNormalData(m_tempCostList[i]) : nullptr;
    slot->SetActive(data != nullptr);
    if (!data) continue;
    New<ItemNormalUI>(slot)->Show(data);
    int owned = GameClient::game_client_->item_bag_->getItemCount(m_tempCostList[i]->reward_id_);
    // Written after Show, so that the label ends with the bag's count and not the price that data
    // carries.
    Widgets::SetText(slot, "Label_Count", Str(owned));
  }
}

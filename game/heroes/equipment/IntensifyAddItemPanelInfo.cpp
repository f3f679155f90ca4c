/*
 * Fills a grid with one cell for each unit of the bag items whose effect suits the piece, and
 * keeps the choice as a map from item sid to count. Clicking a cell goes through Choose, which may
 * refuse, and only then moves the tick. The map is a draft: submitting hands it to the owner,
 * while closing merely hides the panel, and the next SetData replaces it.
 */
#include "game/heroes/equipment/IntensifyAddItemPanelInfo.h"

#include "abi/HeroRecords.h"
#include "abi/ItemRecords.h"
#include "engine/ui/Grid.h"
#include "engine/ui/ScrollView.h"
#include "game/heroes/equipment/ICardEquipInfoSystem.h"
#include "game/native/Client.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Templates.h"

using namespace Widgets;
using VNCommonFunc::AddBtnMsg;

namespace {
constexpr int mostKinds = 4, manyCells = 50;
}

IntensifyAddItemPanelInfo::IntensifyAddItemPanelInfo(Ref<GameObject> panel,
                                                     Back<ICardEquipInfoSystem> callBack)
    : m_panel(panel), m_grid(panel->Find("Panel_Hero_Actived")) {
  for (const char* close : {"Button_Close", "Sprite_CloseBg"}) {
    AddBtnMsg(panel, close, {this, [this] { m_panel->SetActive(false); }});
  }
  AddBtnMsg(panel, "Button_Submit", {this, [=, this] {
                                       callBack->UpdataObj_Intensify(m_items);
                                       m_panel->SetActive(false);
                                     }});
  panel->SetActive(false);
}

void IntensifyAddItemPanelInfo::SetData(Map<int, int> items, Ref<GameClient::SEquipConf> conf) {
  // Works on a copy, so ticking cells leaves the caller's map alone until it is submitted.
  m_items = items.Copy();
  // Counts below 1 would otherwise take up one of the four kinds.
  m_items.RemoveAll([](int, int count) { return count < 1; });
  m_grid->DestroyChildren();
  int cells = 0;
  for (auto [sid, stacks] : GameClient::game_client_->item_bag_->sid_items) {
    const GameItem& item = *stacks[0];
    if (item.item_data_->sitem_data_->item_effect_ != conf->exp_item_effect_) continue;
    // Tested between kinds only, so the units of one kind are never cut off midway and the grid
    // can grow past this number.
    if (cells > manyCells) break;
    // Units of a kind are interchangeable, so the first ones carry the ticks: with 3 in the stack
    // and 2 chosen, cells 0 and 1 are ticked.
    for (int i = 0; i < item.count_; ++i, ++cells) AddCell(item, i < m_items.Find(sid));
  }
  // With nothing to choose from, the dialog is shown in place of opening the panel.
  if (!cells) {
    return PublicDialogSys::GetInstance()->ShowGetPathDialog(
        static_cast<std::uint16_t>(conf->show_getpath_sid_));
  }
  ShowCount();
  m_panel->SetActive(true);
  m_grid->Get<Grid>()->Reposition();
  m_panel->FindComponent<ScrollView>("Panel_ItemGameObjs")->ResetPosition();
}

void IntensifyAddItemPanelInfo::AddCell(const GameItem& item, bool isChosen) {
  const GameClient::SItemData& row = *item.item_data_->sitem_data_;
  auto cell = PubMethod::GetInstanceGObyPath("CardInfoSys/WeaponIntensifyItem", m_grid);
  SetText(cell, "Label_Name", item.item_data_->itemName_);
  SetText(cell, "Label_Exp", Str("+", row.item_effect_param1_));
  SetSprite(cell, "Sprite_Quality", PubMethod::GetQualityBGName(row.quality_level_, 0, false));
  SetSprite(cell, "Sprite_ItemIcon", item.item_data_->itemIcon_,
            PubMethod::GetAtlasByAtlasName(item.item_data_->itemAtlas_));
  auto tick = cell->Find("Sprite_Gou");
  tick->SetActive(isChosen);
  auto change = [this, tick, sid = row.item_sid_](bool on) {
    // The tick follows only an accepted change, which keeps the number of ticked cells in step
    // with the stored count.
    if (tick->IsActive() != on && Choose(sid, on)) tick->SetActive(on);
  };
  AddBtnMsg(cell, "Sprite_GouBg", {this, [=] { change(!tick->IsActive()); }});
}

bool IntensifyAddItemPanelInfo::Choose(int itemSid, bool isChosen) {
  int count = m_items.Find(itemSid);
  // The limit is on kinds, not units: with four kinds chosen, another unit of one of them is still
  // accepted.
  if (!count && isChosen && m_items.Count() == mostKinds) {
    Toast(259);  // "No more than 4 kinds"
    return false;
  }
  count += isChosen ? 1 : -1;
  if (count > 0) {
    m_items.Set(itemSid, count);
  } else {
    // A kind is removed at zero rather than stored, because Count serves as the number of chosen
    // kinds, both for the limit and for the label.
    m_items.Remove(itemSid);
  }
  ShowCount();
  return true;
}

void IntensifyAddItemPanelInfo::ShowCount() {
  SetText(m_panel, "Label_Consume", Str(m_items.Count(), "/", mostKinds));
}

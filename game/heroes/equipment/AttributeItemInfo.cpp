/*
 * Draws one cell of food for a piece of equipment and lets the player choose how many to feed.
 * SetSaleItem gives the kind that a click asks about and SetItemData what is drawn, so a cell
 * drawn empty still knows its kind. The answer goes to ChooseItem of the callback.
 */
#include "game/heroes/equipment/AttributeItemInfo.h"

#include "engine/draw/Theme.h"
#include "game/heroes/equipment/ICardEquipInfoSystem.h"
#include "game/items/bag/SaleItemDialogUI.h"
#include "game/native/Client.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/dialogs/PublicDialogSys.h"
#include "game/ui/pubmethod/Items.h"

using namespace Widgets;

static const Theme::Names attributeNames{{"settinggood1", "ItemFrame_Gray"}};

AttributeItemInfo::AttributeItemInfo(Ref<GameObject> cell, Back<ICardEquipInfoSystem> callBack)
    : m_cell(cell), m_callBack(callBack) {
  VNCommonFunc::AddBtnMsg(cell, {this, [this] { OnClick(); }});
}

void AttributeItemInfo::SetSaleItem(int itemSid, int count) {
  m_sid = itemSid;
  m_count = count;
}

void AttributeItemInfo::SetItemData(int id, int num) {
  auto data = id > 0 ? PubMethod::GetItemNormalData(id, false) : nullptr;
  Show(m_cell, "Sprite_ItemIcon", static_cast<bool>(data));
  Show(m_cell, "Sprite_Jia", !data);
  SetSprite(m_cell, "Sprite_Quality", data ? data->QualityBgName : Text("settinggood1"));
  SetText(m_cell, "Label_ItemCount", data ? ToText(num) : Text(""));
  if (data) SetSprite(m_cell, "Sprite_ItemIcon", data->ItemIcon, data->UseAtlas);
}

void AttributeItemInfo::OnClick() {
  if (!m_sid) return;
  auto dialogs = PublicDialogSys::GetInstance();
  auto sid = static_cast<std::uint16_t>(m_sid);
  bool isOwned = GameClient::game_client_->item_bag_->getItemCount(sid) > 0;
  auto data = isOwned ? PubMethod::GetSaleDialogDataBySId(m_sid) : nullptr;
  // An item that isn't in the bag, or has no dialog data, leads to the ways of getting it instead
  // of to the choice of a count.
  if (!data) return dialogs->ShowGetPathDialog(sid);
  dialogs->ShowSaleItemDialog(data, {this, &AttributeItemInfo::OnChosen}, 999, false, m_count, 0);
}

void AttributeItemInfo::OnChosen(DialogEventType, Value chosen) {
  // Without an answer the count chosen earlier stays.
  if (chosen.IsNone()) return;
  auto sale = chosen.As<Ref<SaleReturnData>>();
  m_callBack->ChooseItem(sale->SaleItemId, sale->SaleCount);
}

/*
 * Shows the stones that can be made as a row of cells with arrows between them, and below it the
 * chosen stone next to the one it is made of. The dialog keeps no choice of its own: a click on a
 * cell or button goes to m_stones, which calls Refresh with the whole list and the chosen index.
 * So each Refresh draws everything anew from what it is given.
 */
#include "game/appearance/outfits/FashionFuseStoneDialog.h"

#include "game/native/Client.h"
#include "game/native/model/GameItemBag.h"
#include "game/ui/CellsOf.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"

using VNCommonFunc::AddBtnMsg;

void FashionComposeStoneItem::Refresh(const Ref<FashionStoneData>& stone) {
  Widgets::SetSprite(m_root, "Sprite_Item", stone->Icon, stone->Atlas);
  Widgets::SetSprite(m_root, "Sprite_Quality", PubMethod::GetQualityBGName(stone->Quality, 0, false));
}
void FashionComposeStoneItem::SetSelect(bool select) {
  Widgets::Show(m_root, "Sprite_Select", select);
}

FashionFuseStoneDialog::FashionFuseStoneDialog(Ref<GameObject> parent, Back<FashionStones> stones)
    : UIBase("PlayerSys/PlayerFashionSys/FuseStoneDialog", parent),
      m_stones(stones),
      m_itemList(CellsOf<FashionComposeStoneItem>(m_root->Find("ItemList"),
                                                  "PlayerSys/PlayerFashionSys/RandomItem")),
      m_preItem(New<FashionComposeStoneItem>(m_root->Find("Item_Pre"))),
      m_nextItem(New<FashionComposeStoneItem>(m_root->Find("Item_Next"))) {
  AddBtnMsg(m_root, "Btn_Compose", {this, [this] { m_stones->OnFuseStone(); }});
  AddBtnMsg(m_root, "Btn_Fragment", {this, [this] { m_stones->OnFuseStoneFragment(); }});
  AddBtnMsg(m_root, "Btn_Close", {this, [this] { Enable(false); }});
}

void FashionFuseStoneDialog::Refresh(const List<Ref<FashionStoneData>>& items, int select) {
  int index = 0;
  m_itemList.Show(items, [&](FashionComposeStoneItem& cell, const Ref<FashionStoneData>& stone) {
    cell.Refresh(stone);
    cell.SetSelect(index == select);
    // The index is captured by value, so each cell's button keeps its own position although the
    // counter runs on.
    VNCommonFunc::ChangeBtnMsg(cell.GetRoot(), {this, [this, index] { m_stones->OnSelectStone(index); }});
    ++index;
  });
  // Arrows stand between neighbours: four stones take three. The max keeps an empty list at 0
  // instead of -1.
  Widgets::Provide(m_root->Find("ArrowList"), "PlayerSys/PlayerFashionSys/Sprite_Arrow",
                   std::max(items.Count() - 1, 0));
  m_root->Find("ArrowList")->Get<Layout>()->Reposition();
  // The row is already drawn here; with no valid choice the details below it stay as they were.
  // Past this point the stone must have a PreItem, which GetStone sets for those it lists.
  if (select < 0 || select >= items.Count()) return;
  auto stone = items[select];
  int owned = GameClient::game_client_->item_bag_->getItemCount(stone->PreItem->Id);
  m_preItem->Refresh(stone->PreItem);
  m_nextItem->Refresh(stone);
  Widgets::SetText(m_root, "Label_Name", stone->Name);
  // The number owned turns red when it is below the cost of one stone: 2 owned at a cost of 3
  // gives "[ff3a68]2[-]/3".
  Widgets::SetText(
      m_root, "Label_Count",
      Str(owned < stone->ComposeCost ? "[ff3a68]" : "[ffffff]", owned, "[-]/", stone->ComposeCost));
}

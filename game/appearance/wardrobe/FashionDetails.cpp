/*
 * Draws garments in two forms: a panel with all the details, and a small cell for lists and
 * places. The panel's Refresh fills its lines and hides locks and changes, so ShowLocks and
 * ShowChanges have to come after it. Rows and their buttons are kept and filled again for the next
 * garment. ShowGarments fills a whole list of cells and gives each one its index for the click.
 */
#include "game/appearance/wardrobe/FashionDetails.h"

#include "engine/ui/Layout.h"
#include "game/native/Client.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/widgets/BasePropertyItem.h"

using Widgets::SetText;

static void ShowIcon(const Ref<GameObject>& root, const FashionItemData& item) {
  Widgets::SetSprite(root, "Sprite_Quality", PubMethod::GetQualityBGName(item.Quality, 0, false));
  Widgets::SetSprite(root, "Sprite_Item", item.Icon, PubMethod::GetAtlasByAtlasName(item.Atlas));
  Widgets::Show(root, "Sprite_Color", item.Color);
}

FashionDetails::FashionDetails(Ref<GameObject> go, Ref<IPlayerFashionSysCallback> callback)
    : UIBase(go), m_callback(callback) {}

void FashionDetails::Refresh(const Ref<FashionItemData>& item) {
  Enable(static_cast<bool>(item));
  if (!item) return;
  ShowIcon(m_root, *item);
  SetText(m_root, "Label_Name",
          Str("[", PubMethod::GetQualityStringColor(item->Quality), "]", item->Name, "[-]"));
  SetText(m_root, "Label_Level", Str("Lv.", item->Level));
  auto ends = GameClient::getDateTime(static_cast<double>(item->Time));
  // "For good", "Until day {1} of month {0}"
  SetText(m_root, "Label_Time", item->Time < 0 ? Lang(2127) : Lang(10626, {ends.Month(), ends.Day()}));
  SetText(m_root, "Label_Buff", item->BuffProperty);
  SetText(m_root, "Label_Descript", item->Destript);

  auto properties = m_root->Find("BasePropertyList");
  Widgets::Provide(properties, "PlayerSys/PlayerFashionSys/BasePropertyItem", item->PropertyDatas.Count());
  for (int i = 0; i < item->PropertyDatas.Count(); ++i) {
    // One object is kept for each row and used again. After a garment with 3 properties, one with
    // 5 adds objects only for rows 3 and 4.
    if (i == m_properties.Count())
      m_properties.Add(New<BasePropertyItem>(properties->Child(i), i, m_callback));
    m_properties[i]->Refresh(item->PropertyDatas[i]);
    m_properties[i]->ShowLock(false);
    m_properties[i]->ShowValueChange(false);
  }
  auto effects = m_root->Find("EffectList");
  // Taken before Provide adds rows, so that only the new ones get a click handler and no older row
  // is bound twice.
  int bound = effects->ChildCount();
  Widgets::Provide(effects, "PlayerSys/PlayerFashionSys/EffectItem", item->EffectDatas.Count());
  for (int i = bound; i < effects->ChildCount(); ++i)
    VNCommonFunc::AddBtnMsg(effects->Child(i), "Sprite_Lock",
                            {this, [=, this] { m_callback->OnLockProperty(i); }});
  for (int i = 0; i < item->EffectDatas.Count(); ++i) {
    auto& effect = *item->EffectDatas[i];
    auto row = effects->Child(i);
    SetText(row, "Label_Effect",
            Str("[", PubMethod::GetQualityStringColor(effect.Quality), "]", effect.Effect));
    Widgets::Show(row, "Sprite_Lock", false);
  }
  Widgets::Show(m_root, "Label_Properties", item->PropertyDatas.Count() > 0);
  Widgets::Show(m_root, "Label_Effects", item->EffectDatas.Count() > 0);
  // Laid out last, when the rows are there and filled.
  for (auto& list : {properties, effects}) list->Get<Layout>()->Reposition();
}

void FashionDetails::ShowLocks(Lines lines, const List<int>& locked) {
  for (int i = 0; i < m_properties.Count(); ++i) {
    m_properties[i]->ShowLock(lines == Lines::Properties);
    // `locked` holds indexes of lines, without saying of which kind. Both lists are marked from
    // it, but `lines` decides whose locks are seen.
    m_properties[i]->SetLock(locked.Contains(i));
  }
  auto effects = m_root->Find("EffectList");
  for (int i = 0; i < effects->ChildCount(); ++i) {
    Widgets::Show(effects->Child(i), "Sprite_Lock", lines == Lines::Effects);
    Widgets::SetSprite(effects->Child(i), "Sprite_Lock", locked.Contains(i) ? "icon_suozi" : "icon_suozikai");
  }
}

void FashionDetails::ShowChanges(const List<int>& changes) {
  // Stops at the shorter of the two: 3 changes for 5 rows leave the last two as they are. An empty
  // list touches nothing, so earlier changes are hidden by Refresh, not here.
  for (int i = 0; i < m_properties.Count() && i < changes.Count(); ++i) {
    m_properties[i]->ShowValueChange(true);
    m_properties[i]->SetValueChange(changes[i]);
  }
}

// --- A cell.

void PlayerFashionBagItem::Refresh(const Ref<FashionItemData>& item) {
  Widgets::Show(m_root, "Item", static_cast<bool>(item));
  Widgets::Show(m_root, "Empty", !item);
  if (!item) return;
  ShowIcon(m_root, *item);
  Widgets::Show(m_root, "Sprite_Equip", item->Equip);
  // A refill drops both marks, so whoever shows a selection must set it after this.
  SetSelected(false);
  SetCurSelect(false);
}
void PlayerFashionBagItem::SetCurSelect(bool select) {
  Widgets::Show(m_root, "Sprite_CurSelect", select);
}
void PlayerFashionBagItem::SetSelected(bool picked) {
  Widgets::Show(m_root, "Sprite_Selected", picked);
}
void PlayerFashionBagItem::OnClick(Callback<int> clicked, int index) {
  m_clicked = clicked;
  // The button is bound once, and later calls only swap m_clicked, which the handler reads when it
  // is clicked. The index of the first call stays in the handler, so a cell has to keep its place
  // in the list.
  if (!std::exchange(m_isBound, true))
    VNCommonFunc::AddBtnMsg(m_root, {this, [=, this] { m_clicked(index); }});
}

void ShowGarments(CellPool<PlayerFashionBagItem>& cells, const List<Ref<FashionItemData>>& items, int least,
                  const Callback<int>& clicked) {
  // The padding goes into a copy, so the caller's count stays that of real garments: 3 garments
  // with a `least` of 21 give 18 empty cells. A click on one of those brings an index of 3 or
  // more, by which the caller can tell it.
  auto padded = items.Copy();
  while (padded.Count() < least) padded.Add(nullptr);
  int index = 0;
  cells.Show(padded, [&](PlayerFashionBagItem& cell, const Ref<FashionItemData>& item) {
    cell.Refresh(item);
    cell.OnClick(clicked, index++);
  });
}

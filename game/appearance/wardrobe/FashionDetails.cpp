#include "game/appearance/wardrobe/FashionDetails.h"

#include "engine/ui/Layout.h"
#include "game/heroes/details/HeroWidgets.h"
#include "game/native/Client.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/widgets/BasePropertyItem.h"

using HeroWidgets::SetText;

static void ShowIcon(const Ref<GameObject>& root, const FashionItemData& item) {
  HeroWidgets::SetSprite(root, "Sprite_Quality", PubMethod::GetQualityBGName(item.Quality, 0, false));
  HeroWidgets::SetSprite(root, "Sprite_Item", item.Icon, PubMethod::GetAtlasByAtlasName(item.Atlas));
  HeroWidgets::Show(root, "Sprite_Color", item.Color);
}

FashionDetails::FashionDetails(Ref<GameObject> go, Ref<IPlayerFashionSysCallback> callback)
    : UIBase(go), m_callback(callback) {
  VNCommonFunc::SetTexts(go, {{"Label_Properties", 2111}, {"Label_Effects", 2112}});
}

void FashionDetails::Refresh(const Ref<FashionItemData>& item) {
  Enable(static_cast<bool>(item));
  if (!item) return;
  ShowIcon(m_root, *item);
  SetText(m_root, "Label_Name",
          Str("[", PubMethod::GetQualityStringColor(item->Quality), "]", item->Name, "[-]"));
  SetText(m_root, "Label_Level", Str("Lv.", item->Level));
  auto ends = GameClient::getDateTime(static_cast<double>(item->Time));
  SetText(m_root, "Label_Time", item->Time < 0 ? Lang(2127) : Str(ends.Month(), "-", ends.Day()));
  SetText(m_root, "Label_Buff", item->BuffProperty);
  SetText(m_root, "Label_Descript", item->Destript);

  auto properties = m_root->Find("BasePropertyList");
  HeroWidgets::Provide(properties, "PlayerSys/PlayerFashionSys/BasePropertyItem",
                       item->PropertyDatas.Count());
  for (int i = 0; i < item->PropertyDatas.Count(); ++i) {
    if (i == m_properties.Count())
      m_properties.Add(New<BasePropertyItem>(properties->Child(i), i, m_callback));
    m_properties[i]->Refresh(item->PropertyDatas[i]);
    m_properties[i]->ShowLock(false);
    m_properties[i]->ShowValueChange(false);
  }
  auto effects = m_root->Find("EffectList");
  int bound = effects->ChildCount();
  HeroWidgets::Provide(effects, "PlayerSys/PlayerFashionSys/EffectItem", item->EffectDatas.Count());
  for (int i = bound; i < effects->ChildCount(); ++i)
    VNCommonFunc::AddBtnMsg(effects->Child(i), "Sprite_Lock",
                            {this, [=, this] { m_callback->OnLockProperty(i); }});
  for (int i = 0; i < item->EffectDatas.Count(); ++i) {
    auto& effect = *item->EffectDatas[i];
    auto row = effects->Child(i);
    SetText(row, "Label_Effect",
            Str("[", PubMethod::GetQualityStringColor(effect.Quality), "]", effect.Effect));
    HeroWidgets::Show(row, "Sprite_Lock", false);
  }
  HeroWidgets::Show(m_root, "Label_Properties", item->PropertyDatas.Count() > 0);
  HeroWidgets::Show(m_root, "Label_Effects", item->EffectDatas.Count() > 0);
  for (auto& list : {properties, effects}) list->Get<Layout>()->Reposition();
}

void FashionDetails::ShowLocks(Lines lines, const List<int>& locked) {
  for (int i = 0; i < m_properties.Count(); ++i) {
    m_properties[i]->ShowLock(lines == Lines::Properties);
    m_properties[i]->SetLock(locked.Contains(i));
  }
  auto effects = m_root->Find("EffectList");
  for (int i = 0; i < effects->ChildCount(); ++i) {
    HeroWidgets::Show(effects->Child(i), "Sprite_Lock", lines == Lines::Effects);
    HeroWidgets::SetSprite(effects->Child(i), "Sprite_Lock",
                           locked.Contains(i) ? "icon_suozi" : "icon_suozikai");
  }
}

void FashionDetails::ShowChanges(const List<int>& changes) {
  for (int i = 0; i < m_properties.Count() && i < changes.Count(); ++i) {
    m_properties[i]->ShowValueChange(changes[i] != 0);
    m_properties[i]->SetValueChange(changes[i]);
  }
}

// --- A cell.

void PlayerFashionBagItem::Refresh(const Ref<FashionItemData>& item) {
  HeroWidgets::Show(m_root, "Item", static_cast<bool>(item));
  HeroWidgets::Show(m_root, "Empty", !item);
  if (!item) return;
  ShowIcon(m_root, *item);
  HeroWidgets::Show(m_root, "Sprite_Equip", item->Equip);
  SetSelected(false);
  SetCurSelect(false);
}
void PlayerFashionBagItem::SetCurSelect(bool select) {
  HeroWidgets::Show(m_root, "Sprite_CurSelect", select);
}
void PlayerFashionBagItem::SetSelected(bool picked) {
  HeroWidgets::Show(m_root, "Sprite_Selected", picked);
}
void PlayerFashionBagItem::OnClick(Callback<int> clicked, int index) {
  m_clicked = clicked;
  if (!std::exchange(m_isBound, true))
    VNCommonFunc::AddBtnMsg(m_root, {this, [=, this] { m_clicked(index); }});
}

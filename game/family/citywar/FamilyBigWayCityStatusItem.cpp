/*
 * Fills one row about a town with a heading and either a text or a run of icons. The icon variants
 * ask IconAt for one icon after another by a rising index, then LayOut hides the leftovers,
 * arranges the grid and tells the owner. Icons stay in m_specialityItemObjs between fillings, so
 * new ones are made only when a filling needs more than there are.
 */
#include "game/family/citywar/FamilyBigWayCityStatusItem.h"

#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/family/citywar/FamilyBigWarDataHelper.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Templates.h"

using namespace VNCommonFunc;

static constexpr int nothing = 1168;  // the text for a town that has none of it

FamilyBigWayCityStatusItem::FamilyBigWayCityStatusItem(Ref<GameObject> row, Callback<> callback)
    : UIBase(row), m_grid(GetComponentByName<Grid>(row, "Grid_Items")), m_callback(callback) {}

void FamilyBigWayCityStatusItem::Destroy() {
  for (auto icon : m_specialityItemObjs) icon->Destroy();
  m_specialityItemObjs.Clear();
  m_grid = nullptr, m_callback = nullptr;
}

void FamilyBigWayCityStatusItem::ShowHeading(const Ref<TownDescInfo>& descInfo, const Text& text) {
  if (auto icon = GetComponentByName<Sprite>(m_root, "Sprite_Icon")) icon->SetSpriteName(descInfo->icon);
  if (auto title = GetComponentByName<Label>(m_root, "Label_Title")) title->SetText(descInfo->title);
  Widgets::SetText(m_root, "Label_Text", text);
}

void FamilyBigWayCityStatusItem::Init(const Ref<TownDescInfo>& descInfo) {
  ShowHeading(descInfo, descInfo->content.IsEmpty() ? Lang(nothing) : descInfo->content);
}

void FamilyBigWayCityStatusItem::InitWithItems(const Ref<TownDescInfo>& descInfo) {
  auto all = descInfo->specialityDic;
  ShowHeading(descInfo, all && all.Count() ? Text("") : Lang(nothing));
  if (!all) return;
  // The index runs on across the kinds: two kinds with 2 and 3 rewards use icons 0 to 4, and
  // LayOut gets 5.
  int count = 0;
  for (auto [kind, rewards] : all) {
    for (auto reward : rewards) {
      if (auto icon = IconAt(count++)) icon->InitSpecialityItem(reward, kind);
    }
  }
  LayOut(count);
}

void FamilyBigWayCityStatusItem::InitWithCards(const Ref<TownDescInfo>& descInfo) {
  auto cards = descInfo->cardIDs;
  ShowHeading(descInfo, cards && cards.Count() ? Text("") : Lang(nothing));
  if (!cards) return;
  int count = 0;
  for (int card : cards) {
    if (auto icon = IconAt(count++)) icon->InitCard(card);
  }
  LayOut(count);
}

Ref<FamilyBigWarSpecialityItem> FamilyBigWayCityStatusItem::IconAt(int index) {
  // The list grows only by the next index, so callers must count up from 0 without gaps.
  if (index == m_specialityItemObjs.Count()) {
    auto icon =
        m_grid ? PubMethod::GetInstanceGObyPath("FamilyBigWar/FamilyBigWarSpecialityItem", m_grid->Owner())
               : nullptr;
    if (!icon) return nullptr;
    m_specialityItemObjs.Add(New<FamilyBigWarSpecialityItem>(icon));
  }
  // After an icon could not be made, the caller's index runs ahead of the list; this returns null
  // and avoids reading past its end.
  if (index >= m_specialityItemObjs.Count()) return nullptr;
  m_specialityItemObjs[index]->Enable(true);
  return m_specialityItemObjs[index];
}

void FamilyBigWayCityStatusItem::LayOut(int icons) {
  // After 5 icons, a filling with 3 hides numbers 3 and 4, before the grid is arranged.
  for (int i = icons; i < m_specialityItemObjs.Count(); ++i) m_specialityItemObjs[i]->Enable(false);
  if (m_grid) m_grid->Reposition();
  m_callback();
}

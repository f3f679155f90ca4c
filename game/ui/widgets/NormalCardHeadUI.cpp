/*
 * Fills the parts of a hero's head that the constructor finds by name under one box object.
 * SetData shows plain data. In the fashion screen the two SetFashionData methods first make the
 * box a toggle, then fill it for a hero or for a fashion, and send its clicks to FashionSys. They
 * remember the ids in m_currCardId and m_currFashionId, which the click handlers read later. A box
 * can be filled again and again, so what one use hides another has to set anew.
 */
#include "game/ui/widgets/NormalCardHeadUI.h"

#include "abi/AppearanceRecords.h"
#include "engine/ui/BoxCollider2D.h"
#include "engine/ui/DragScroll.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/Toggle.h"
#include "game/appearance/outfits/FashionSys.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Items.h"
#include "game/ui/pubmethod/Paintings.h"

using VNCommonFunc::GetComponentByName;

namespace {

// How close stars stand in a row of so many, for stars 24 wide.
int StarDistance(int count, int width) {
  constexpr int distances[] = {18, 18, 30, 22, 15, 12};
  // The distance is scaled to the width of the star: 3 stars 24 wide stand 22 apart, 3 stars 48
  // wide stand 44 apart. Other counts get 18 whatever the width.
  return count >= 2 && count <= 5 ? distances[count] * width / 24 : 18;
}

template <class T>
void HideObjectOf(const Ref<T>& component) {
  if (component) component->Owner()->SetActive(false);
}

}  // namespace

NormalCardHeadUI::NormalCardHeadUI(Ref<GameObject> boxGO)
    : m_boxGO(boxGO),
      m_starParent(boxGO->Find("StarInfo")),
      m_collider(boxGO->Get<BoxCollider2D>()),
      m_quality(GetComponentByName<Sprite>(boxGO, "Sprite_Quality")),
      m_icon(GetComponentByName<Sprite>(boxGO, "Sprite_Icon")),
      m_cardName(GetComponentByName<Label>(boxGO, "Label_Name")),
      m_level(GetComponentByName<Label>(boxGO, "Label_Level")) {
  if (!m_starParent) return;
  m_grid = m_starParent->Get<Grid>();
  if (m_grid) m_grid->SetSortedByName(true);
  int depth = -1;  // the first star lies on top
  for (auto child : m_starParent->Children()) {
    auto star = child->Get<Sprite>();
    if (!star) continue;
    m_defaultWidth = star->GetWidth();
    // The depths fall from star to star: if the first had 2, it gets 7, the next 6, then 5.
    if (depth < 0) depth = star->GetDepth() + 5;
    star->SetDepth(depth--);
    m_starsGO.Add(star);
  }
}

// The collider, name, level and stars may be missing from a box. The quality frame and the icon
// are used without a test, so a box needs both.
void NormalCardHeadUI::SetData(Ref<NormalCardHeadData> data, bool enableCollider) {
  m_data = data;
  // Without data the box is hidden and BoxData gives none; its parts keep what they showed.
  m_boxGO->SetActive(static_cast<bool>(data));
  if (!data) return;
  if (m_collider) m_collider->SetEnabled(enableCollider);
  if (m_cardName) m_cardName->SetText(data->CardName);
  if (m_level) {
    m_level->Owner()->SetActive(!data->Level.IsEmpty());
    m_level->SetText(data->Level);
  }
  m_quality->SetSpriteName(data->QualitySprite);
  if (data->UseAtlas) m_icon->SetAtlas(data->UseAtlas);
  m_icon->SetSpriteName(data->Icon);
  PubMethod::ShowRarity(m_boxGO, data->FirstStars);
  if (m_starParent) m_starParent->SetActive(true);  // until HideStar
  ShowStars(data->StarCount, data->StarIcon);
}

// Shows the first count stars and hides the rest, so 0 hides them all. The grid is laid out again
// because the distance depends on the count.
void NormalCardHeadUI::ShowStars(int count, Text icon) {
  for (int i = 0; i < m_starsGO.Count(); ++i) {
    m_starsGO[i]->Owner()->SetActive(i < count);
    m_starsGO[i]->SetSpriteName(icon);
  }
  if (!m_grid) return;
  m_grid->SetCellWidth(static_cast<float>(StarDistance(count, m_defaultWidth)));
  m_grid->Reposition();
}

void NormalCardHeadUI::HideName() {
  HideObjectOf(m_cardName);
}
void NormalCardHeadUI::HideLevel() {
  HideObjectOf(m_level);
}
void NormalCardHeadUI::HideStar() {
  if (m_starParent) m_starParent->SetActive(false);
}
void NormalCardHeadUI::HideTgSpt() {
  if (auto mark = m_boxGO->Find("tgSpt")) mark->SetActive(false);
}

void NormalCardHeadUI::SetGray() {
  // Looks for the grey twin of the atlas in use, so it has to come after the atlas is set. If none
  // is found, the icon keeps its colours.
  auto atlas = m_icon->GetAtlas();
  if (!atlas) return;
  if (auto grey = PubMethod::GetAtlasByAtlasName(atlas->GetPath(), false, true)) m_icon->SetAtlas(grey);
}

// --- Fashion.

void NormalCardHeadUI::BecomeToggle() {
  // The box must already have a Toggle. Until this has run uitoggle is empty, and SetGroupCount
  // and DeActiveToggle do nothing.
  uitoggle = m_boxGO->Get<Toggle>();
  uitoggle->SetEnabled(true);
  if (m_collider) m_collider->SetEnabled(true);
  // GetOrAdd, as a box that is filled again already has one.
  m_boxGO->GetOrAdd<DragScroll>();
  HideName();
}

void NormalCardHeadUI::SetFashionData(bool isActive, Ref<NormalCardHeadData> hero, bool isSelect) {
  BecomeToggle();
  if (!hero) return;
  m_currCardId = hero->Id;
  SetData(hero, true);
  // These changes must follow SetData, which puts back the quality frame, the level and the stars.
  // A hero whom the player lacks is not selected, even if isSelect is set.
  if (!isActive) {
    m_quality->SetSpriteName("settingprofession1");
    SetGray();
    HideLevel();
    ShowStars(0, hero->StarIcon);
  } else if (isSelect) {
    SetFirstTgSelected();
  }
  VNCommonFunc::ChangeBtnMsg(m_boxGO, {this, &NormalCardHeadUI::OnHeroClick});
}

void NormalCardHeadUI::OnHeroClick(Ref<GameObject>) {
  FashionSys::GetInstance()->SetCurCardId(m_currCardId, true);
}

// Leaves m_data alone, so BoxData tells nothing about the fashion shown.
void NormalCardHeadUI::SetFashionData(bool isActive, Ref<GameClient::SGeneralFashionData> fashion,
                                      bool isGray) {
  BecomeToggle();
  m_currCardId = fashion->card_id_;
  m_currFashionId = fashion->fashion_id_;
  // Sprite numbers are one higher than the quality: quality 2 takes "settinggoods3".
  m_quality->SetSpriteName(Str("settinggoods", fashion->fashion_quality_ + 1));
  // A fashion is shown by the icon of its fragment item.
  auto fragment = PubMethod::GetItemNormalData(fashion->fragment_id_, false);
  m_icon->SetSpriteName(fragment->ItemIcon);
  m_icon->SetAtlas(FashionSys::AtlasOf(fashion));
  HideLevel();
  if (auto background = m_boxGO->Find("Sprite_Bg")) background->SetActive(false);
  for (auto star : m_starsGO) HideObjectOf(star);
  // After SetAtlas, which would otherwise put the coloured atlas back.
  if (isGray) SetGray();
  uitoggle->SetValue(isActive);  // the cell may have shown another one
  VNCommonFunc::ChangeBtnMsg(m_boxGO, {this, &NormalCardHeadUI::OnFashionClick});
}

void NormalCardHeadUI::OnFashionClick(Ref<GameObject>) {
  FashionSys::GetInstance()->ResetToggle();
  // Set after ResetToggle, so that this toggle ends up on even when its fashion was the current
  // one.
  uitoggle->SetValue(true);
  // A second click on the current fashion stops here and leaves the preview's drag table as it is.
  if (m_currFashionId == FashionSys::GetInstance()->GetCurFashionId()) return;
  FashionSys::GetInstance()->ClearPreviewDragTable();
  FashionSys::GetInstance()->SetCurFashionId(m_currFashionId);
}

void NormalCardHeadUI::SetGroupCount(int groupCount) {
  if (uitoggle) uitoggle->SetGroup(groupCount);
}
// FashionSys learns the card even when the box is no toggle yet.
void NormalCardHeadUI::SetFirstTgSelected() {
  if (uitoggle) uitoggle->SetValue(true);
  FashionSys::GetInstance()->SetCurCardId(m_currCardId, true);
}
void NormalCardHeadUI::DeActiveToggle() {
  if (uitoggle) uitoggle->SetValue(false);
}

NormalCardHeadWithPropertyUI::NormalCardHeadWithPropertyUI(Ref<GameObject> boxGO)
    : NormalCardHeadUI(boxGO),
      m_speed(GetComponentByName<Label>(boxGO, "Label_Speed")),
      m_battleValue(GetComponentByName<Label>(boxGO, "Label_CardBattleValue")) {}

// Not an override: it hides the base's SetData, which takes another record. Without data the base
// hides the box, and speed and battle value keep their old texts.
void NormalCardHeadWithPropertyUI::SetData(Ref<NormalCardHeadWithPropertyData> data, bool enableCollider) {
  NormalCardHeadUI::SetData(data ? data->NormalData : nullptr, enableCollider);
  if (!data) return;
  m_speed->SetText(data->Speed);
  m_battleValue->SetText(data->BattleValue);
}

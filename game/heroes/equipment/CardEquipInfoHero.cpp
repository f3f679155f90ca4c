/*
 * Shows one piece of equipment to choose from and passes a click on it to the callback with its
 * id. SetCardData has to come before SetSelected, because the selection is matched against the id
 * it stores. The selected piece also leaves its gain of levels in IntensifySucCtr::playCnt, by
 * which the strokes and the counting figures are timed.
 */
#include "game/heroes/equipment/CardEquipInfoHero.h"

#include "engine/ui/TweenScale.h"
#include "game/heroes/equipment/CardEquipPanelUI.h"
#include "game/heroes/equipment/EquipLook.h"
#include "game/heroes/equipment/ICardEquipInfoSystem.h"
#include "game/heroes/equipment/IntensifySucCtr.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"

using namespace Widgets;

CardEquipInfoHero::CardEquipInfoHero(Ref<GameObject> cell, Back<ICardEquipInfoSystem> callBack)
    : m_cell(cell) {
  for (const char* mark :
       {"Sprite_Up", "Sprite_R", "Sprite_Selected", "FXU_AllEquipmentQH", "FXU_AllEquipmentTP"}) {
    Show(cell, mark, false);
  }
  VNCommonFunc::AddBtnMsg(cell, {this, [=, this] { callBack->SelectedEquip(m_id); }});
}

void CardEquipInfoHero::SetCardData(Ref<GameClient::Equip> equip, Ref<GameCard> card, bool isUpDate) {
  EquipLook look(card ? equip : nullptr);
  m_cell->SetActive(static_cast<bool>(look));
  m_id = look ? equip->id_ : 0;
  if (!look) return;
  for (const char* effect : {"FXU_AllEquipmentQH", "FXU_AllEquipmentTP"}) Show(m_cell, effect, false);
  Show(m_cell, "Label_guan", look.GrowsByExperience() && PlayerLevel() < playerLevelForExperience);
  ShowEquip(m_cell, look, look.IsAwakened(), look.star->display_star_);
  // The level shown is swapped for the new one: 12 shown and 15 now gives 3. The first call counts
  // from 0, so isUpDate has to tell real growth from a first showing.
  int gained = look.level->display_level_ - std::exchange(m_level, look.level->display_level_);
  if (m_isSelected) IntensifySucCtr::playCnt = gained;
  if (isUpDate && gained > 0) {
    auto label = m_cell->Find("Label_Lv");
    label->SetLocalScale({1.8f, 1.8f, 1.8f});
    TweenScale::Begin(label, 0.4f, {1, 1, 1});
  }
  auto point = CardEquipPanelUI::GetCardEquipPoint(equip, card);
  Show(m_cell, "Sprite_R", point->bIntensify || point->bAwake);
}

void CardEquipInfoHero::SetSelected(int selectEquipID) {
  // A cell without a piece has id 0 and must not match a choice of 0.
  m_isSelected = m_id && m_id == selectEquipID;
  Show(m_cell, "Sprite_Selected", m_isSelected);
}

void CardEquipInfoHero::ShowEffect(const char* effect, bool show) {
  if (show) return Replay(m_cell->Find(effect));
  Show(m_cell, effect, false);
}

/*
 * Ties a skill's cell to a panel that describes the skill. The constructor draws the icon in the
 * cell and binds the click to SetSelectSkill, which turns on the cell's toggle and overwrites the
 * icon and texts in the panel. Nothing is put in the panel until that first happens.
 */
#include "game/appearance/outfits/FashionSkill.h"

#include "abi/HeroRecords.h"
#include "engine/ui/TextureWidget.h"
#include "engine/ui/Toggle.h"
#include "game/native/Client.h"
#include "game/ui/Say.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"

using Widgets::SetText;

static void ShowIcon(const Ref<TextureWidget>& widget, const Text& icon) {
  Widgets::SkillIcon().Show(widget, icon, false);
}

FashionSkill::FashionSkill(Ref<GameObject> cell, Ref<GameObject> panel, Ref<GameClient::SSkillData> skill,
                           int hero)
    : m_toggle(cell->Get<Toggle>()), m_panel(panel), m_skillData(skill), m_hero(hero) {
  ShowIcon(cell->FindComponent<TextureWidget>("CardSkillIcon"), skill->skillIcon_);
  VNCommonFunc::ChangeBtnMsg(cell, {this, [this] { SetSelectSkill(); }});
}

void FashionSkill::SetSelectSkill() {
  constexpr int level = 380, active = 381, passive = 382;
  // Set here too, so that a choice made from code marks the cell just as a click does.
  m_toggle->SetValue(true);
  ShowIcon(m_panel->FindComponent<TextureWidget>("Sprite_CardSkillIcon"), m_skillData->skillIcon_);
  SetText(m_panel, "Label_SkillLevel", Lang(level, {m_skillData->skill_show_level_}));
  // The description is asked for with the player and the hero, which is why the hero's id is kept
  // beside the skill.
  SetText(m_panel, "Label_SkillDescript", m_skillData->getSkillDesc(GameClient::Me(), m_hero));
  // Exactly 1 counts as active; other values read as passive.
  SetText(m_panel, "Label_SkillType", Str("(", Lang(m_skillData->isActive_ == 1 ? active : passive), ")"));
  SetText(m_panel, "Label_CardSkillName", m_skillData->skillName_);
}

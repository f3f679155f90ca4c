/*
 * Fills a scrolling list with one row per skill and tells the guide when the player closes it.
 * Refresh only fills the rows and Show only switches visibility, so a caller needs both.
 */
#include "game/battle/hud/BattleBossSkillTipsDialog.h"

#include "abi/HeroRecords.h"
#include "engine/ui/Grid.h"
#include "engine/ui/Label.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/TextureWidget.h"
#include "game/config/LanguageMap.h"
#include "game/native/Client.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/Widgets.h"
#include "game/ui/pubmethod/Icons.h"
#include "game/ui/pubmethod/Templates.h"

BattleBossSkillTipsDialog::BattleBossSkillTipsDialog(Ref<GameObject> dialog,
                                                     Callback<Ref<GameObject>> guideEvent)
    : m_dialog(dialog), m_list(dialog->Find("SkillList")), m_guideEvent(guideEvent) {
  VNCommonFunc::AddBtnMsg(dialog, "Black", {this, &BattleBossSkillTipsDialog::BtnClose});
  Show(false);
}

void BattleBossSkillTipsDialog::Show(bool show) {
  m_dialog->SetActive(show);
}
void BattleBossSkillTipsDialog::BtnClose(Ref<GameObject> pressed) {
  Show(false);
  m_guideEvent(pressed);
}

void BattleBossSkillTipsDialog::Refresh(const List<Ref<GameClient::SSkillData>>& skills, int card) {
  // Rows are kept and reused; new ones are made only when a boss has more skills than any before.
  // If a row can't be made, the list stays as it was filled last.
  while (m_list->ChildCount() < skills.Count()) {
    if (!PubMethod::GetInstanceGObyPath("FieldSys/SkillItem", m_list)) return;
  }
  for (int i = 0; i < m_list->ChildCount(); ++i) {
    auto row = m_list->Child(i);
    // After five skills, a boss with three leaves rows 3 and 4 hidden.
    row->SetActive(i < skills.Count());
    if (i >= skills.Count()) continue;
    row->FindComponent<TextureWidget>("Sprite_Skill")
        ->SetMaterial(PubMethod::GetSkillIcon(skills[i]->skillIcon_, false));
    Widgets::SetText(row, "Label_SkillName", LanguageMap::Named(skills[i]->skillName_));
    Widgets::SetText(row, "Label_Skill", skills[i]->getSkillDesc(GameClient::Me(), card));
  }
  // The rows need their places before the view scrolls back to its start.
  m_list->Get<Grid>()->Reposition();
  m_list->Get<ScrollView>()->ResetPosition();
}

/*
 * Fills the two windows that can follow a rise in rank: one compares values before and after, the
 * other presents a new skill. Neither computes anything or opens itself; texts, heads and icon
 * come ready from the caller. The parts are looked up at construction, so the setters can be
 * called repeatedly on the same window.
 */
#include "game/heroes/growth/RankUpDialogs.h"

#include "engine/ui/Label.h"
#include "engine/ui/TextureWidget.h"
#include "game/ui/Widgets.h"

void RankUpAdditionUI::SetCardInfo(Ref<RankUpAdditionData> data, Text strength) {
  // The gain comes as a separate text because the data holds just the two values, so the caller
  // must keep the three in step.
  Widgets::SetText(m_row, "Label_Pre", data->m_preValue);
  Widgets::SetText(m_row, "Label_After", data->m_afterValue);
  Widgets::SetText(m_row, "Label_StrengthUp", strength);
}

RankUpNoSkillDialog::RankUpNoSkillDialog(Ref<GameObject> dialogGo)
    : m_dialogGo(dialogGo),
      m_preCardHead(New<NormalCardHeadUI>(dialogGo->Find("PreUpgrade"))),
      m_afterCardHead(New<NormalCardHeadUI>(dialogGo->Find("AfterUpgrade"))),
      m_strengthUp(New<RankUpAdditionUI>(dialogGo->Find("StrengthUp"))),
      m_fightNumUp(New<RankUpAdditionUI>(dialogGo->Find("FightNumUp"))),
      m_rankUp(New<RankUpAdditionUI>(dialogGo->Find("RankUp"))) {}

void RankUpNoSkillDialog::SetDialogInfo(Ref<NormalCardHeadData> preInfo, Ref<NormalCardHeadData> afterInfo,
                                        Ref<RankUpAdditionData> strengthData,
                                        Ref<RankUpAdditionData> fightNumData,
                                        Ref<RankUpAdditionData> rankUpData, Text strength, Text fightNum) {
  m_preCardHead->SetData(preInfo, true);
  m_afterCardHead->SetData(afterInfo, true);
  m_strengthUp->SetCardInfo(strengthData, strength);
  m_fightNumUp->SetCardInfo(fightNumData, fightNum);
  // The rank row has no gain to show, and the empty text clears whatever the label held in the
  // template.
  m_rankUp->SetCardInfo(rankUpData, "");
}

RankUpUnLockSkillDialog::RankUpUnLockSkillDialog(Ref<GameObject> dialogGo)
    : m_newSkillGo(dialogGo->Find("NewSkillInfo")) {}

void RankUpUnLockSkillDialog::SetSetDialogInfo(Ref<Material> skillIcon, Text skillName, Text skillDes,
                                               Text skillType) {
  m_newSkillGo->FindComponent<TextureWidget>("Sprite_SkillIcon")->SetMaterial(skillIcon);
  Widgets::SetText(m_newSkillGo, "Label_SkillName", skillName);
  Widgets::SetText(m_newSkillGo, "Label_SkillDes", skillDes);
  Widgets::SetText(m_newSkillGo, "Label_SkillType", skillType);
}

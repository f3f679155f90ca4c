/*
 * Fills and shows the window for a hero's new rank, with or without a newly unlocked skill. The
 * constructor makes the root from its template and gives it to two helpers, one for the figures
 * and one for the skill; ShowDialog feeds them and sizes the background. A click on either close
 * button hides the window, then runs the call given at construction.
 */
#include "game/ui/dialogs/OfficialRankUpDialogUI.h"

#include "engine/ui/Sprite.h"
#include "game/ui/VNCommonFunc.h"
#include "game/ui/pubmethod/Templates.h"

OfficialRankUpDialogUI::OfficialRankUpDialogUI(Ref<GameObject> parent, Callback<> closeCall)
    : m_dialogGo(PubMethod::GetInstanceGObyPath("PublicDialog/OfficialRankUpDialog", parent)),
      m_closeCall(closeCall) {
  // Without a root the helpers stay null; ShowDialog checks the root for that reason.
  if (!m_dialogGo) return;
  for (const char* name : {"Btn_CloseBg", "Button_CloseBtn"}) {
    VNCommonFunc::AddBtnMsg(m_dialogGo, name, {this, &OfficialRankUpDialogUI::OnCloseDialogHandler});
  }
  m_normalDialog = New<RankUpNoSkillDialog>(m_dialogGo->Find("NormalDialog"));
  m_newskillDialog = New<RankUpUnLockSkillDialog>(m_dialogGo);
}

void OfficialRankUpDialogUI::ShowDialog(bool newSkill, Ref<NormalCardHeadData> preInfo,
                                        Ref<NormalCardHeadData> afterInfo,
                                        Ref<RankUpAdditionData> strengthData,
                                        Ref<RankUpAdditionData> fightNumData,
                                        Ref<RankUpAdditionData> rankUpData, Ref<Material> skillIcon,
                                        Text skillName, Text skillDes, Text skillType, Text strenght,
                                        Text fightNum) {
  if (!m_dialogGo) return;
  m_dialogGo->SetActive(true);
  // Told false as well, since the same window may have shown a skill the time before.
  m_newskillDialog->ShowDialog(newSkill);
  m_normalDialog->SetDialogInfo(preInfo, afterInfo, strengthData, fightNumData, rankUpData, strenght,
                                fightNum);
  if (newSkill) m_newskillDialog->SetSetDialogInfo(skillIcon, skillName, skillDes, skillType);
  m_dialogGo->FindComponent<Sprite>("Sprite_WinBg")->SetHeight(newSkill ? 514 : 339);
}

void OfficialRankUpDialogUI::OnCloseDialogHandler(Ref<GameObject>) {
  HideUI();  // first: the call may show the next
  m_closeCall();
}

void OfficialRankUpDialogUI::HideUI() {
  if (m_dialogGo) m_dialogGo->SetActive(false);
}

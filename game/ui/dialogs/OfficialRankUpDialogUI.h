// OfficialRankUpDialogUI: what a hero's new official rank has brought. PublicDialogSys owns the one.
#pragma once

#include "engine/base/Callback.h"
#include "game/heroes/growth/RankUpDialogs.h"

// Holds one window from construction to DestroyUI; between them it can be shown and hidden
// repeatedly.
class OfficialRankUpDialogUI : public Shared {
 public:
  OfficialRankUpDialogUI(Ref<GameObject> parent, Callback<> closeCall);
  void ShowDialog(bool newSkill, Ref<NormalCardHeadData> preInfo, Ref<NormalCardHeadData> afterInfo,
                  Ref<RankUpAdditionData> strengthData, Ref<RankUpAdditionData> fightNumData,
                  Ref<RankUpAdditionData> rankUpData, Ref<Material> skillIcon, Text skillName, Text skillDes,
                  Text skillType, Text strenght, Text fightNum);
  void HideUI();
  // HideUI keeps the root for the next ShowDialog; this ends it, so PublicDialogSys drops its
  // reference right after.
  void DestroyUI() { ::Destroy(m_dialogGo); }

 private:
  void OnCloseDialogHandler(Ref<GameObject>);

  // Null if the template gave nothing; then both helpers are null too.
  Ref<GameObject> m_dialogGo;
  Ref<RankUpNoSkillDialog> m_normalDialog;
  Ref<RankUpUnLockSkillDialog> m_newskillDialog;
  Callback<> m_closeCall;
};

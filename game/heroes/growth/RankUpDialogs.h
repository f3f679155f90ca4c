// RankUpDialogs: the two blocks that tell what a hero's new official rank brings: higher values, and perhaps
// a skill.
#pragma once

#include "game/ui/widgets/NormalCardHeadUI.h"

// Two views of a rise in rank, each wrapped around a GameObject that is handed in. The caller
// brings old and new values as pairs of ready texts. Filling and showing are separate calls, and
// ShowDialog changes only whether the view is active.
class Material;

// The values are texts, so any arithmetic or formatting has to be done before the pair is made.
struct RankUpAdditionData : Shared {
  RankUpAdditionData(Text preValue, Text afterValue) : m_preValue(preValue), m_afterValue(afterValue) {}
  Text m_preValue, m_afterValue;
};

class RankUpAdditionUI : public Shared {
 public:
  explicit RankUpAdditionUI(Ref<GameObject> row) : m_row(row) {}
  void SetCardInfo(Ref<RankUpAdditionData> data, Text strength);

 private:
  Ref<GameObject> m_row;
};

class RankUpNoSkillDialog : public Shared {
 public:
  explicit RankUpNoSkillDialog(Ref<GameObject> dialogGo);
  void SetDialogInfo(Ref<NormalCardHeadData> preInfo, Ref<NormalCardHeadData> afterInfo,
                     Ref<RankUpAdditionData> strengthData, Ref<RankUpAdditionData> fightNumData,
                     Ref<RankUpAdditionData> rankUpData, Text strength, Text fightNum);
  void ShowDialog(bool active) { m_dialogGo->SetActive(active); }

 private:
  Ref<GameObject> m_dialogGo;
  Ref<NormalCardHeadUI> m_preCardHead, m_afterCardHead;
  Ref<RankUpAdditionUI> m_strengthUp, m_fightNumUp, m_rankUp;
};

class RankUpUnLockSkillDialog : public Shared {
 public:
  explicit RankUpUnLockSkillDialog(Ref<GameObject> dialogGo);
  // Switches the same object that the constructor's class keeps as m_newSkillGo; the skill's texts
  // and icon go in through SetSetDialogInfo.
  void ShowDialog(bool active) { m_newSkillGo->SetActive(active); }
  void SetSetDialogInfo(Ref<Material> skillIcon, Text skillName, Text skillDes, Text skillType);

 private:
  Ref<GameObject> m_newSkillGo;
};

// How skills are played, by the name of the presentation (SSkillData::skillRes_): which movements the
// attacker and those who are hit make, and how long each takes.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct VNPresentInfo : Shared {
  Text m_positiveResourceID;  // the model that it was made for
  // Movements of the attacker: the blow, the wind-up, the way to the target and back.
  int m_positiveAttackType = 0, m_positivePrepareType = 0, m_positiveForwardType = 0, m_positiveBackType = 0;
  // Of who is hit: the hit, the death, how it stands afterwards, and what a boss does.
  int m_passiveAttackedType = 0, m_passiveDeadType = 0, m_passiveIdleType = 0, m_passiveBossSkillType = 0;
  bool m_farAttack = false;    // from where the attacker stands
  bool m_needPrepare = false;  // it winds up first
  float m_attackLength = 0, m_skillWholeLength = 0, m_rushTime = 0, m_prepareTime = 0;  // in seconds
  bool m_blackScreen = false;         // only those concerned are seen
  bool m_prepareBlackScreen = false;  // the wind-up is a show that players may skip
  bool m_eagleHit = false;            // on to the next target before it goes back
  bool m_lookAtTarget = false;        // for bosses; others always do
  Text m_description;
};

class VNSkillMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;

  Map<Text, Ref<VNPresentInfo>> m_presentInfoMap = Map<Text, Ref<VNPresentInfo>>::New();
  Map<Text, List<Text>> m_prefabNameSkillList = Map<Text, List<Text>>::New();  // those of each model

 private:
  void SetPrefabNameSkillList();
};

// CounsellorSkillMgr: the skills of the player's side as a whole. No battle has any yet: nothing is kept.
#pragma once

#include "abi/Types.h"
#include "engine/base/Map.h"

class CounsellorSkillMgr : public Shared {
 public:
  using Skills = List<Ref<GameClient::SSkillData>>;

  void Initiate() {}
  void ClearSkills();
  void SetMyCounsellorSkills(Skills) {}
  void SetCounsellorSkill(Ref<GameClient::SSkillData>, int /*durationRound*/) {}
  void EndCounsellorSkill(Ref<GameClient::SSkillData>) {}
  void HandleRoundBeginCmd(int /*roundCount*/) {}

  Skills GetMyCounsellorSkills() const { return m_myCounsellorSkills; }
  Skills GetCurCounsellorSkills() const { return m_curCounsellorSkills; }
  Map<int, int> GetLeftRound() const { return m_leftRound; }
  Map<int, int> GetTotalRound() const { return m_totalRound; }

 private:
  Skills m_myCounsellorSkills = Skills::New(), m_curCounsellorSkills = Skills::New();
  Map<int, int> m_leftRound = Map<int, int>::New(), m_totalRound = Map<int, int>::New();
};

/*
 * Empties both skill lists and both round maps together.
 */
#include "game/battle/flow/CounsellorSkillMgr.h"

void CounsellorSkillMgr::ClearSkills() {
  m_myCounsellorSkills.Clear();
  m_curCounsellorSkills.Clear();
  m_leftRound.Clear();
  m_totalRound.Clear();
}

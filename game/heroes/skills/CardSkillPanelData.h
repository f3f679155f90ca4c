// A hero's skills, one of them chosen.
#pragma once

#include "engine/base/List.h"
#include "engine/base/Text.h"

class Atlas;

// One cell of the row of skills. m_skillLevel is finished text, perhaps with a colour code and
// added levels, so it can't serve for reckoning.
struct CardSkillData : Shared {
  int m_skillID = 0;
  Ref<Atlas> m_backgroundAtlas;
  Text m_skillIcon;
  bool m_skillIconGray = false;
  Text m_skillLevel;
  bool m_isClose = false;
};

struct CardSkillPanelData : Shared {
  bool m_openSkill = false, m_maxLevel = false;
  Text m_skillDesc, m_skillCostValue, m_skillCoolValue, m_closeSkillInfo;
  Text m_skillName, m_skillIcon, m_skillType, m_skillLevelUpBtnBg;
  Text m_costValue, m_soulValue, m_totalSoulValue, m_skillPointValue;
  // What the player owns is 64 bits wide, as balances can outgrow an int; the price of a single
  // level is kept as an int.
  std::int64_t m_coinHaveCount = 0, m_soulHaveCount = 0;
  int m_coinNeedCount = 0, m_soulNeedCount = 0;
  int m_skillLevel = 0, m_addSkillLevel = 0;  // the second is what the appearance adds
  List<Ref<CardSkillData>> m_skillDataList = List<Ref<CardSkillData>>::New();
};

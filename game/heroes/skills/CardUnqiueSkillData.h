// CardUnqiueSkillData: a hero's unique skill.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/Enum.h"
#include "engine/base/List.h"
#include "engine/base/Text.h"

class Atlas;

// What has changed since the panel was filled last.
ENUM(ECardRefreshType, std::uint8_t, eDefault = 0, eCoin = 1, eItem = 2, eSkillLevel = 3, MaxType = 255)

struct CardUniqueSkillHeadData : Shared {
  int m_skillID = 0;
  Ref<Atlas> m_backgroundAtlas;
  Text m_skillIcon;
  bool m_skillIconGray = false;
  Text m_skillLevelStr;
  int m_skillStarLevel = 0, maxSkillStarLevel = 0;
  bool m_isClose = false;
  Text m_skillName, m_skillType, m_skillDesc;
};

struct UniqueSkillActiveAttrData : Shared {
  int m_id = -1, m_index = 0;
  Text m_des;
  bool m_finish = false;  // unlocked
  int m_quality = 0;
  Text m_aniKey = "";  // the setting that remembers that its unlocking was shown
};

struct CardUnqiueSkillData : Shared {
  Ref<CardUniqueSkillHeadData> m_cardSkillHeadData = New<CardUniqueSkillHeadData>();
  List<Ref<UniqueSkillActiveAttrData>> m_attrList = List<Ref<UniqueSkillActiveAttrData>>::New();
  List<Ref<GameClient::SCostItem>> m_costItems = List<Ref<GameClient::SCostItem>>::New();
  int m_skillID = 0, m_cardID = 0;
  int m_costCoin = 0, m_quality = 0;
};

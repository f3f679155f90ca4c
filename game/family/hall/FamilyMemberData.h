// What the hall's screens show of the family, of a member or applicant, and of the message board.
#pragma once

#include "abi/RecordNames.h"
#include "engine/base/List.h"
#include "game/family/hall/FamilyTypes.h"

struct FamilyMemberData : Shared {
  explicit FamilyMemberData(const GameClient::SFamilyPlayer_Pack& member);

  Text m_memberName;
  int m_memberLevel;
  Text m_post;              // its name
  std::int64_t m_familyID;  // of an application: its own number
  std::int64_t m_playerID;
  Text m_lastLogin, m_enterTime, m_applyTimeStr;
  bool m_onLine;
  MemberLevel m_rank;
  int m_week, m_histroy;  // what was given altogether, and today
  int m_vip;
  std::int64_t m_joinTime, m_lastLoginTime;
  int m_head_id;
};

struct FamilyInfoData : Shared {
  FamilyInfoData(const GameClient::SFamily_FamilyInfo_Pack& info,
                 const Ref<GameClient::SFamily_Active>& active);

  std::int64_t m_guide;
  Text m_familyName;
  int m_level, m_curNum, m_totalNum;
  Text m_notice, m_leader;
  Text m_cost = "0";
  int m_limitType = 0, m_limitLev = 0;
};

struct FamilyMsgBoardData : Shared {
  List<Ref<GameClient::FamilyMsgBoardItemData>> boardItemDatas = boardItemDatas.New();
  bool hasEditPrivilege = false;
};

// The table "FamilySysGodBlessEnemyInfo": who threatens the god's statue, by what is done for it.
#pragma once

#include "abi/EnumNames.h"
#include "game/config/LocalDataMapBase.h"
#include "game/family/blessing/FamilyGodBlessNpcMgr.h"

struct FamilyGodBlessConfigData : Shared {
  ActivityType Type = ActivityType::Wash_Cleanning;
  Text Name;
  int Level = 0;
  Text Des;
};

class FamilyGodBlessConfigMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  Ref<FamilyGodBlessConfigData> GetStrContent(ActivityType type) const { return m_dic.Find(type); }

 private:
  Map<ActivityType, Ref<FamilyGodBlessConfigData>> m_dic = m_dic.New();
};

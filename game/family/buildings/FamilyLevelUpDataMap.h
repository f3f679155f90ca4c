// FamilyLevelUpDataMap: the table "FamilyLevelUpDataConfig": the family's buildings, and at which family
// level each opens.
#pragma once

#include "game/config/LocalDataMapBase.h"
#include "game/family/hall/FamilyTypes.h"

struct FamilyLevelUpData : Shared {
  int id = 0;
  FamilyFuncType m_funcType = FamilyFuncType::Chamber;
  Text m_sysName;
  int m_limitLevel = 0;  // -1: never
  Text m_des, m_icon;
  int m_showBtn = 0;  // 1 for a button
  int m_count = 0;    // 1: on the page of welfare, 2: on that of the workshop
};

class FamilyLevelUpDataMap : public LocalDataMapBase {
 public:
  static Ref<FamilyLevelUpData> RowOf(FamilyFuncType type);  // none for a building that isn't in the table
  static bool IsReached(FamilyFuncType type);                // the player's family has come so far
  static Text RefusalOf(FamilyFuncType type);                // what the player lacks for it; "" for nothing

  void SetMapCsv(List<Text> rows) override;
  Ref<FamilyLevelUpData> GetFamilyLevelUpData(FamilyFuncType type) const { return m_rows.Find(type); }
  const Map<FamilyFuncType, Ref<FamilyLevelUpData>>& GetAllFamilyActive() const { return m_rows; }

 private:
  Map<FamilyFuncType, Ref<FamilyLevelUpData>> m_rows = Map<FamilyFuncType, Ref<FamilyLevelUpData>>::New();
};

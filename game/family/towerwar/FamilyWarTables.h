// The tower war's own tables: its battlefields, what liveness buys, and what towers add.
#pragma once

#include "game/config/LocalDataMapBase.h"

struct FamilyWarBattleFieldData : Shared {
  int battleId = 0;
  Text battleBg = "", color = "";   // of its name
  int firstRank = 0, lastRank = 0;  // of the families that fight on it
};
class FamilyWarBattleFieldDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Ref<FamilyWarBattleFieldData>> GetDataList() const { return m_dataList; }
  Ref<FamilyWarBattleFieldData> GetDataByBattleId(int id) const;

 private:
  List<Ref<FamilyWarBattleFieldData>> m_dataList = m_dataList.New();
};

struct FamilyWarBuffData : Shared {
  static constexpr int scoreBuff = 4;  // a factor; all others are shares

  int buffid = 0;
  Text icon = "", labelIcon = "";
  Text desc = "", nextLevelDesc = "";  // {0}: the value
  Text shortDesc = "";
};
class FamilyWarBuffDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Ref<FamilyWarBuffData>> GetDataList() const { return m_dataList; }
  Ref<FamilyWarBuffData> GetDataById(int id) const;
  static Text ValueText(int buffId, float value);  // "20%", or "1.5" for the score's

 private:
  List<Ref<FamilyWarBuffData>> m_dataList = m_dataList.New();
};

struct FamilyWarFightingBuffData : Shared {
  int attri_inst_id = 0;
  int type = 0;  // those of one kind add up
  Text desc = "";
  float value = 0;
};
class FamilyWarFightingBuffDataMap : public LocalDataMapBase {
 public:
  void SetMapCsv(List<Text> rows) override;
  List<Ref<FamilyWarFightingBuffData>> GetDataList() const { return m_dataList; }
  Ref<FamilyWarFightingBuffData> GetDataById(int id) const;

 private:
  List<Ref<FamilyWarFightingBuffData>> m_dataList = m_dataList.New();
};

Text PercentText(float share);  // "5%" for 0.05

/*
 * Loads the tower war's three client tables from CSV rows, finds single rows by id and turns buff
 * values into text. SetMapCsv has to run before a lookup can find anything, as the lists start
 * empty.
 */
#include "game/family/towerwar/FamilyWarTables.h"

#include <cmath>

CLIENT_TABLE(FamilyWarBattleFieldDataMap);
CLIENT_TABLE(FamilyWarBuffDataMap);
CLIENT_TABLE(FamilyWarFightingBuffDataMap);

void FamilyWarBattleFieldDataMap::SetMapCsv(List<Text> rows) {
  using Row = FamilyWarBattleFieldData;
  m_dataList =
      ReadRows<Row>(rows, &Row::battleId, &Row::battleBg, &Row::color, &Row::firstRank, &Row::lastRank);
}
Ref<FamilyWarBattleFieldData> FamilyWarBattleFieldDataMap::GetDataByBattleId(int id) const {
  return m_dataList.Find([=](const Ref<FamilyWarBattleFieldData>& row) { return row->battleId == id; });
}

void FamilyWarBuffDataMap::SetMapCsv(List<Text> rows) {
  using Row = FamilyWarBuffData;
  m_dataList = ReadRows<Row>(rows, &Row::buffid, &Row::icon, &Row::labelIcon, &Row::desc, &Row::nextLevelDesc,
                             &Row::shortDesc);
}
Ref<FamilyWarBuffData> FamilyWarBuffDataMap::GetDataById(int id) const {
  return m_dataList.Find([=](const Ref<FamilyWarBuffData>& row) { return row->buffid == id; });
}
Text FamilyWarBuffDataMap::ValueText(int buffId, float value) {
  return buffId == FamilyWarBuffData::scoreBuff ? Str(value) : PercentText(value);
}

void FamilyWarFightingBuffDataMap::SetMapCsv(List<Text> rows) {
  using Row = FamilyWarFightingBuffData;
  m_dataList = ReadRows<Row>(rows, &Row::attri_inst_id, &Row::type, &Row::desc, &Row::value);
}
Ref<FamilyWarFightingBuffData> FamilyWarFightingBuffDataMap::GetDataById(int id) const {
  // An id may have no row, so callers test the result before they use it, as scorePerMinuteStr
  // does.
  return m_dataList.Find([=](const Ref<FamilyWarFightingBuffData>& row) { return row->attri_inst_id == id; });
}

Text PercentText(float share) {
  // Rounds to the nearest whole percent, halves away from zero: 0.125 becomes 12.5 and then "13%",
  // where a plain cast would give "12%".
  return Str(static_cast<int>(std::lround(share * 100)), "%");
}

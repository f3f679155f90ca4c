/*
 * Reads the places from the table's rows and looks them up by id or by scene; a negative number
 * gives null without a search.
 */
#include "game/pve/team/TeamDataMap.h"

CLIENT_TABLE(TeamDataMap);

void TeamDataMap::SetMapCsv(List<Text> rows) {
  m_rows = ReadRows<TeamData>(rows, &TeamData::id, &TeamData::scenesID, &TeamData::scenesName);
}

Ref<TeamData> TeamDataMap::GetDataByID(int id) const {
  return id < 0 ? nullptr : m_rows.Find([=](auto& row) { return row->id == id; });
}
Ref<TeamData> TeamDataMap::GetDataByScenesID(int id) const {
  return id < 0 ? nullptr : m_rows.Find([=](auto& row) { return row->scenesID == id; });
}

/*
 * Reads the table of beauties into rows and finds them by id.
 */
#include "game/activities/beauty/LobbyBeautyDataMap.h"

CLIENT_TABLE(LobbyBeautyDataMap);

void LobbyBeautyDataMap::SetMapCsv(List<Text> rows) {
  using Row = LobbyBeautyData;
  // Columns are matched by position, so this order must follow the table's.
  m_rows = ReadRows<Row>(rows, &Row::beautyId, &Row::beautyRes, &Row::beautyRes2, &Row::beautyRes3,
                         &Row::beautySay, &Row::beautyShakeSay, &Row::beautyNoShakeSay, &Row::name);
}

// Ids come in the order of the rows.
List<int> LobbyBeautyDataMap::GetBeautyIds() const {
  auto ids = List<int>::New();
  for (const Ref<LobbyBeautyData>& row : m_rows) ids.Add(row->beautyId);
  return ids;
}

// With a duplicate id the first row wins.
Ref<LobbyBeautyData> LobbyBeautyDataMap::GetDataById(int id) const {
  return m_rows.Find([=](const Ref<LobbyBeautyData>& row) { return row->beautyId == id; });
}

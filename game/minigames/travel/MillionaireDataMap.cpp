/*
 * Turns the table's rows into records sorted by id, which lets a search from the front find the
 * nearest row above a distance.
 */
#include "game/minigames/travel/MillionaireDataMap.h"

CLIENT_TABLE(MillionaireDataMap);

void MillionaireDataMap::SetMapCsv(List<Text> rows) {
  m_dataList.Clear();
  for (const Cells& cells : FilledLines(rows)) {
    auto row = New<MillionaireData>();
    row->id = cells.GetInt(0);
    row->desList = cells.GetText(1).Trim().SplitFilled("#");
    row->intervalPoints = cells.GetInts(2, "#");
    row->dialogID = cells.Count() > 3 ? cells.GetText(3).Trim() : Text("");
    m_dataList.Add(row);
  }
  m_dataList.Sort([](auto& a, auto& b) { return a->id - b->id; });
}

Ref<MillionaireData> MillionaireDataMap::getData(int id) const {
  return m_dataList.Find([=](auto& row) { return row->id == id; });
}
// With rows 0, 5 and 10, a distance of 5 gives row 10, since equal isn't enough.
Ref<MillionaireData> MillionaireDataMap::geTintervalPoints(int distance) const {
  return m_dataList.Find([=](auto& row) { return row->id > distance; });
}

/*
 * Reads the table of head pictures into a list in the order of its rows and searches that list
 * from front to back. Loading adds to the list and doesn't clear it first.
 */
#include "game/tools/HeadIconDataMap.h"

CLIENT_TABLE(HeadIconDataMap);

void HeadIconDataMap::SetMapCsv(List<Text> rows) {
  for (const Cells& cells : FilledLines(rows)) {
    auto row = New<HeadIconData>();
    row->id = cells.GetInt(0);
    row->icon = cells.GetText(1);
    row->usable = cells.GetBool(2);
    m_dataList.Add(row);
  }
}

Ref<HeadIconData> HeadIconDataMap::GetDataById(int id) const {
  return m_dataList.Find([=](auto& row) { return row->id == id; });
}
List<Ref<HeadIconData>> HeadIconDataMap::GetUsableDatas() const {
  return m_dataList.FindAll([](auto& row) { return row->usable; });
}

/*
 * Reads the rows of the table into warnings, cells 0 to 4 in a fixed order, and finds one by its
 * id.
 */
#include "game/battle/hud/FieldWarnningDataMap.h"

CLIENT_TABLE(FieldWarnningDataMap);

void FieldWarnningDataMap::SetMapCsv(List<Text> rows) {
  for (const Cells& cells : FilledLines(rows)) {
    // Rows are added to those already held; a second call doesn't replace them.
    auto row = New<FieldWarnningData>();
    row->idStr = cells.GetText(0);
    row->showType = cells.GetEnum<EFieldWarnningShowType>(1);
    row->showBtn = cells.GetBool(2);
    row->warnningText = cells.GetText(3);
    row->tipsText = cells.GetText(4).Trim();
    m_dataList.Add(row);
  }
}

Ref<FieldWarnningData> FieldWarnningDataMap::GetDataById(Text id) const {
  return m_dataList.Find([&](const Ref<FieldWarnningData>& row) { return row->idStr == id; });
}

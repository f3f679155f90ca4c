/*
 * Loads the table into a dictionary keyed by type, and each new load clears the old rows first.
 */
#include "game/pvp/liveduels/PVPUiInfoMap.h"

CLIENT_TABLE(PVPUiInfoMap);

void PVPUiInfoMap::SetMapCsv(List<Text> rows) {
  m_uiInfoDict.Clear();
  for (const Cells& cells : FilledLines(rows)) {
    auto data = New<PVPUiInfoData>();
    data->type = cells.GetInt(0);
    // The order is that of the columns: field 0 is read from cell 1, field 6, the welcome, from
    // cell 7.
    Text* fields[] = {&data->giftNames[0], &data->giftNames[1], &data->giftDescs[0], &data->giftDescs[1],
                      &data->rankCol3,     &data->rankCol4,     &data->welcome};
    for (int field = 0; field < std::ssize(fields); ++field) *fields[field] = cells.GetText(field + 1);
    m_uiInfoDict.Add(data->type, data);
  }
}

Ref<PVPUiInfoData> PVPUiInfoMap::GetPVPUiInfoData(int type) const {
  if (auto data = m_uiInfoDict.Find(type)) return data;
  return New<PVPUiInfoData>();
}

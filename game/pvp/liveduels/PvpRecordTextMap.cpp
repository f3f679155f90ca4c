/*
 * Keeps the texts in the order of the table and picks them by the kind of event and of duel.
 */
#include "game/pvp/liveduels/PvpRecordTextMap.h"

CLIENT_TABLE(PvpRecordTextMap);

using namespace PVPNew;

// A line that is too short says nothing; it doesn't spoil the others.
void PvpRecordTextMap::SetMapCsv(List<Text> rows) {
  m_list.Clear();
  for (const Cells& cells : FilledLines(rows)) {
    auto data = New<PvpRecordTextData>();
    m_list.Add(data);
    // The row is in the list by now, so it stays there with type None and no text, and a search
    // for None finds it too.
    if (cells.Count() < 3) continue;
    data->recordType = cells.GetEnum<ERecordType>(0);
    if (!cells.GetText(1).Trim().IsEmpty()) data->pvpSysType = cells.GetEnum<EPVPSysType>(1);
    data->text = cells.GetText(2);
  }
}

List<Ref<PvpRecordTextData>> PvpRecordTextMap::GetDataListByType(ERecordType kind, EPVPSysType mode) const {
  return m_list.FindAll([=](const Ref<PvpRecordTextData>& data) {
    return data->recordType == kind && (data->pvpSysType == mode || data->pvpSysType == EPVPSysType::None);
  });
}

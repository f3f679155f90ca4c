/*
 * Reads the table's rows into m_list, replacing what an earlier call had read, and answers a
 * lookup by searching that list.
 */
#include "game/battle/formation/FormationSlotOpenMap.h"

CLIENT_TABLE(FormationSlotOpenMap);

void FormationSlotOpenMap::SetMapCsv(List<Text> rows) {
  using Row = FormationSlotOpenData;
  m_list = ReadRows<Row>(rows, &Row::id, &Row::slotId, &Row::fieldSid, &Row::description);
}

Ref<FormationSlotOpenData> FormationSlotOpenMap::GetDataBySlotId(int slotId) const {
  return m_list.Find([=](const Ref<FormationSlotOpenData>& row) { return row->slotId == slotId; });
}

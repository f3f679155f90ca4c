#include "game/ui/VNPropIconDataMap.h"

CLIENT_TABLE(VNPropIconDataMap);

void VNPropIconDataMap::SetMapCsv(List<Text> rows) {
  using Row = VNPropIconData;
  m_rows = ReadRows<Row>(rows, &Row::id, &Row::m_propName, &Row::m_icon, &Row::m_des, &Row::m_sortIndex,
                         &Row::m_show);
}

Ref<VNPropIconData> VNPropIconDataMap::GetPropIconData(Text propName) const {
  return m_rows.Find([&](auto& row) { return row->m_propName == propName; });
}
List<Ref<VNPropIconData>> VNPropIconDataMap::GetPropDesList() const {
  return m_rows.FindAll([](auto& row) { return row->m_show == "1"; });
}

/*
 * Keeps the attribute rows in a map by id, but answers by scanning its values, since callers ask
 * by name or by the m_show flag.
 */
#include "game/ui/VNPropIconDataMap.h"

#include "game/config/VNLocalDataManager.h"

CLIENT_TABLE(VNPropIconDataMap);

void VNPropIconDataMap::SetMapCsv(List<Text> rows) {
  using Row = VNPropIconData;
  // Loading again replaces the earlier rows instead of mixing with them.
  m_propIconDic.Clear();
  for (auto row : ReadRows<Row>(rows, &Row::id, &Row::m_propName, &Row::m_icon, &Row::m_des,
                                &Row::m_sortIndex, &Row::m_show)) {
    m_propIconDic.Add(row->id, row);
  }
}

Ref<VNPropIconData> VNPropIconDataMap::GetPropIconData(Text propName) const {
  return m_propIconDic.Values().Find([&](auto& row) { return row->m_propName == propName; });
}
Text VNPropIconDataMap::IconOf(Text propName) {
  // A table that isn't loaded and a name without a row both end in "".
  auto table = VNLocalDataManager::GetLocalDataMap<VNPropIconDataMap>();
  auto row = table ? table->GetPropIconData(propName) : nullptr;
  return row ? row->m_icon : Text("");
}
List<Ref<VNPropIconData>> VNPropIconDataMap::GetPropDesList() const {
  return m_propIconDic.Values().FindAll([](auto& row) { return row->m_show == "1"; });
}

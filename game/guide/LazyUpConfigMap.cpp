/*
 * Reads the reminder table, its columns in the order given here, and finds an event's row by
 * searching from the top.
 */
#include "game/guide/LazyUpConfigMap.h"

CLIENT_TABLE(LazyUpConfigMap);

void LazyUpConfigMap::SetMapCsv(List<Text> rows) {
  using Row = LazyUpConfigData;
  m_list =
      ReadRows<Row>(rows, &Row::eventType, &Row::sort, &Row::iconName, &Row::eventName, &Row::description);
}

Ref<LazyUpConfigData> LazyUpConfigMap::GetDataByEventType(ELazyUpEvent type) const {
  return m_list.Find([=](auto& row) { return row->eventType == type; });
}

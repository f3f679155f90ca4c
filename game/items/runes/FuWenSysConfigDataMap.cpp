/*
 * Reads the table of rune names and icons and sorts its rows by type, so that prefixes and suits
 * can share numbers without clashing.
 */
#include "game/items/runes/FuWenSysConfigDataMap.h"

#include "game/config/VNLocalDataManager.h"

CLIENT_TABLE(FuWenSysConfigDataMap);

void FuWenSysConfigDataMap::SetMapCsv(List<Text> rows) {
  using Row = FuWenSysConfigData;
  // The fields are listed in the order of the file's columns, so the two must change together.
  for (auto row : ReadRows<Row>(rows, &Row::id, &Row::m_type, &Row::m_serverID, &Row::m_name, &Row::m_icon,
                                &Row::m_icon1)) {
    if (row->m_type == FuWenPropType::Prefix) m_prefixDataDic.Add(row->m_serverID, row);
    if (row->m_type == FuWenPropType::Suit) m_suitDataDic.Add(row->m_serverID, row);
  }
}

Ref<FuWenSysConfigData> FuWenSysConfigDataMap::Find(FuWenPropType type, int serverID) {
  auto table = VNLocalDataManager::GetLocalDataMap<FuWenSysConfigDataMap>();
  if (!table) return nullptr;
  return (type == FuWenPropType::Prefix ? table->m_prefixDataDic : table->m_suitDataDic).Find(serverID);
}

#include "game/items/runes/FuWenSysConfigDataMap.h"

#include "game/config/VNLocalDataManager.h"
#include "game/ui/VNCommonFunc.h"

CLIENT_TABLE(FuWenSysConfigDataMap);

void FuWenSysConfigDataMap::SetMapCsv(List<Text> rows) {
  for (const Cells& cells : FilledLines(rows)) {
    auto row = New<FuWenSysConfigData>();
    row->id = cells.GetInt(0);
    row->m_type = static_cast<FuWenPropType>(cells.GetInt(1));
    row->m_serverID = cells.GetInt(2);
    row->m_name = VNCommonFunc::RemoveBlankChar(cells.GetText(3));
    row->m_icon = VNCommonFunc::RemoveBlankChar(cells.GetText(4));
    row->m_icon1 = VNCommonFunc::RemoveBlankChar(cells.GetText(5));
    if (row->m_type == FuWenPropType::Prefix) m_prefixDataDic.Add(row->m_serverID, row);
    if (row->m_type == FuWenPropType::Suit) m_suitDataDic.Add(row->m_serverID, row);
  }
}

Ref<FuWenSysConfigData> FuWenSysConfigDataMap::Find(FuWenPropType type, int serverID) {
  auto table = VNLocalDataManager::GetLocalDataMap<FuWenSysConfigDataMap>();
  if (!table) return nullptr;
  return (type == FuWenPropType::Prefix ? table->m_prefixDataDic : table->m_suitDataDic).Find(serverID);
}

/*
 * Fills the table's map, keyed by Type; clearing it first lets newly read rows replace old ones.
 */
#include "game/family/blessing/FamilyGodBlessConfigMap.h"

CLIENT_TABLE(FamilyGodBlessConfigMap);

void FamilyGodBlessConfigMap::SetMapCsv(List<Text> rows) {
  using Row = FamilyGodBlessConfigData;
  m_dic.Clear();
  for (auto row : ReadRows<Row>(rows, &Row::Type, &Row::Name, &Row::Level, &Row::Des))
    m_dic.Add(row->Type, row);
}

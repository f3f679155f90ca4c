/*
 * Keeps the table of the family's buildings, one row for each function, and answers from it
 * whether the player's family has the level that a building asks for. SetMapCsv fills the map; the
 * static questions then find their row through RowOf.
 */
#include "game/family/buildings/FamilyLevelUpDataMap.h"

#include "abi/FamilyRecords.h"
#include "game/config/VNLocalDataManager.h"
#include "game/native/Client.h"
#include "game/native/model/Player.h"
#include "game/ui/Say.h"

CLIENT_TABLE(FamilyLevelUpDataMap);

Ref<FamilyLevelUpData> FamilyLevelUpDataMap::RowOf(FamilyFuncType type) {
  // The table may not be loaded, so callers must expect null here as well as for a building
  // without a row.
  auto table = VNLocalDataManager::GetLocalDataMap<FamilyLevelUpDataMap>();
  return table ? table->GetFamilyLevelUpData(type) : nullptr;
}

bool FamilyLevelUpDataMap::IsReached(FamilyFuncType type) {
  auto row = RowOf(type);
  auto family = GameClient::game_client_->family_data_;
  return row && family && family->lev_ >= row->m_limitLevel;
}

// Without a row this gives the empty text, while IsReached says false.
Text FamilyLevelUpDataMap::RefusalOf(FamilyFuncType type) {
  if (!GameClient::IsInFamily()) return Lang(3601);  // "Join a family first"
  auto row = RowOf(type);
  auto family = GameClient::game_client_->family_data_;
  bool isTooLow = row && family && family->lev_ < row->m_limitLevel;
  return isTooLow ? Lang(1660, {row->m_limitLevel}) : Text("");  // "at family level {0}"
}

void FamilyLevelUpDataMap::SetMapCsv(List<Text> rows) {
  using Row = FamilyLevelUpData;
  m_rows.Clear();
  for (auto row : ReadRows<Row>(rows, &Row::id, &Row::m_funcType, &Row::m_sysName, &Row::m_limitLevel,
                                &Row::m_des, &Row::m_icon, &Row::m_showBtn, &Row::m_count)) {
    m_rows.Add(row->m_funcType, row);
  }
}

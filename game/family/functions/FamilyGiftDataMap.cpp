/*
 * Turns the table's lines into records and picks out the rows of one page by their m_toggleType.
 */
#include "game/family/functions/FamilyGiftDataMap.h"

#include "game/config/VNLocalDataManager.h"

CLIENT_TABLE(FamilyGiftDataMap);

void FamilyGiftDataMap::SetMapCsv(List<Text> rows) {
  using Row = FamilyGiftData;
  m_rows =
      ReadRows<Row>(rows, &Row::id, &Row::m_icon, &Row::m_name, &Row::m_content, &Row::m_showBtn,
                    &Row::m_type, &Row::m_btnName, &Row::m_npcName, &Row::m_toggleType, &Row::m_grayTips);
  for (const auto& row : m_rows) {
    // Row 2 becomes Fete, which is 1, and row 14 becomes CityWar, which is 13.
    row->m_giftType = static_cast<FamilyGiftType>(row->id - 1);
    row->m_grayTips = row->m_grayTips.Trim();  // the line's end
  }
}

List<Ref<FamilyGiftData>> FamilyGiftDataMap::RowsOf(FamilyGiftData::Page page) {
  auto table = VNLocalDataManager::GetLocalDataMap<FamilyGiftDataMap>();
  // Callers get an empty list, not null, when the table isn't there.
  if (!table) return List<Ref<FamilyGiftData>>::New();
  return table->m_rows.FindAll([=](const Ref<FamilyGiftData>& row) { return row->m_toggleType == page; });
}

/*
 * Turns the rows of a table into BattleDependency records, found by id in m_heroMap.
 */
#include "game/resources/BattleResourceDependency.h"

CLIENT_TABLE(BattleResourceDependency);

void BattleResourceDependency::SetMapCsv(List<Text> rows) {
  // Row 0 is skipped, so a table of one row or none adds nothing.
  for (int i = 1; i < rows.Count(); ++i) {
    Cells cells(rows[i].Replace(" ", "").Trim());
    Ref<BattleDependency> row = New<BattleDependency>();
    row->m_id = cells.GetInt(0);
    row->m_hero = cells.GetText(1);
    row->m_dependHeros = cells.GetInts(2);
    row->m_skillIDs = cells.GetText(3).SplitFilled("|");
    row->m_states = cells.GetText(4).SplitFilled("|");
    if (m_heroMap.Contains(row->m_id)) {
      EngineLog(LogLevel::Error, Str("unit_depends has the hero ", row->m_id, " again in row ", i));
    } else {
      m_heroMap.Add(row->m_id, row);
    }
  }
}

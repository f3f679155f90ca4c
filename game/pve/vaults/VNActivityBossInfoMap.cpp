/*
 * Reads the filled rows of the table into records, one cell per field from 0 to 5, and files each
 * under its scene id.
 */
#include "game/pve/vaults/VNActivityBossInfoMap.h"

CLIENT_TABLE(VNActivityBossInfoMap);

void VNActivityBossInfoMap::SetMapCsv(List<Text> rows) {
  for (const Cells& cells : FilledLines(rows)) {
    auto row = New<VNVNActivityBossInfo>();
    row->m_sceneID = cells.GetInt(0);
    row->m_prefabName = cells.GetText(1);
    row->m_idleAnimName = cells.GetText(2);
    row->m_enterAnimName = cells.GetText(3);
    // A point fits in a single cell, so the scale follows at 5.
    row->m_pos = cells.GetPoint(4);
    row->m_scale = cells.GetPoint(5);
    m_bossInfoDic.Set(row->m_sceneID, row);
  }
}

/*
 * Reads the table's rows by column position into one record per scene, so the order of the columns
 * must match the numbers here.
 */
#include "game/pve/preparation/BossIntroduceDataMap.h"

CLIENT_TABLE(BossIntroduceDataMap);

void BossIntroduceDataMap::SetMapCsv(List<Text> rows) {
  for (const Cells& cells : FilledLines(rows)) {
    auto row = New<BossIntroduceData>();
    row->sceneId = cells.GetInt(0);
    row->resName = cells.GetText(1);
    row->idleName = cells.GetText(2);
    row->bossName = cells.GetText(3);
    row->desc = cells.GetText(4);
    row->quality = cells.GetEnum<GameClient::EQualityLevel>(5);
    row->cards = cells.GetInts(6);
    // The record's own preset is handed over as the fallback, which keeps the scale at 1 instead
    // of 0.
    row->bossScale = cells.GetPoint(7, row->bossScale);
    row->bossPos = cells.GetPoint(8, row->bossPos);
    m_rows.Set(row->sceneId, row);
  }
}

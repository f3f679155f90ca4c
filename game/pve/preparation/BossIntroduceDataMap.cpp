#include "game/pve/preparation/BossIntroduceDataMap.h"

#include "engine/base/Numbers.h"
#include "game/config/FilledLines.h"

CLIENT_TABLE(BossIntroduceDataMap);

namespace {

// "1|2|3"; another point for anything shorter.
Vec3 PointAt(const Cells& cells, int column, Vec3 otherwise) {
  auto parts = cells.GetText(column).Split("|");
  if (parts.Count() < 3) return otherwise;
  auto number = [&](int i) { return ParseFloat(parts[i]).value_or(0); };
  return {number(0), number(1), number(2)};
}

}  // namespace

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
    row->bossScale = PointAt(cells, 7, row->bossScale);
    row->bossPos = PointAt(cells, 8, row->bossPos);
    m_rows.Set(row->sceneId, row);
  }
}

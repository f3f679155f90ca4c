#include "game/pve/vaults/VNActivityBossInfoMap.h"

#include "engine/base/Numbers.h"
#include "game/config/FilledLines.h"

CLIENT_TABLE(VNActivityBossInfoMap);

namespace {

Vec3 PointAt(const Cells& cells, int column) {
  auto parts = cells.GetText(column).Split("|");
  auto number = [&](int i) { return i < parts.Count() ? ParseFloat(parts[i]).value_or(0) : 0; };
  return {number(0), number(1), number(2)};
}

}  // namespace

void VNActivityBossInfoMap::SetMapCsv(List<Text> rows) {
  for (const Cells& cells : FilledLines(rows)) {
    auto row = New<VNVNActivityBossInfo>();
    row->m_sceneID = cells.GetInt(0);
    row->m_prefabName = cells.GetText(1);
    row->m_idleAnimName = cells.GetText(2);
    row->m_enterAnimName = cells.GetText(3);
    row->m_pos = PointAt(cells, 4);
    row->m_scale = PointAt(cells, 5);
    m_bossInfoDic.Set(row->m_sceneID, row);
  }
}

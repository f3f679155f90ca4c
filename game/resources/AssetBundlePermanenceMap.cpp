/*
 * Keeps the first cell of each filled line, trimmed, as a name.
 */
#include "game/resources/AssetBundlePermanenceMap.h"

CLIENT_TABLE(AssetBundlePermanenceMap);

void AssetBundlePermanenceMap::SetMapCsv(List<Text> rows) {
  for (const Cells& cells : FilledLines(rows)) m_dataList.Add(cells.GetText(0).Trim());
}
